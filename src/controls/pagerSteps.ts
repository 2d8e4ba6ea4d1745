/** Target page of each pager button; `undefined` if the button is disabled. */
export const pagerSteps = (page: number, pages: number) => {
  const hasPrevious = page > 1;
  const hasNext = page < pages;
  return {
    First: hasPrevious ? 1 : undefined,
    Previous: hasPrevious ? page - 1 : undefined,
    Next: hasNext ? page + 1 : undefined,
    Last: hasNext ? pages : undefined,
  };
};
