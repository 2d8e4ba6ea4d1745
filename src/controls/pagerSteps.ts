/** Target page of each pager button; `undefined` if the button is disabled. */
export const pagerSteps = (page: number, pages: number) => {
  const back = page > 1;
  const on = page < pages;
  return {
    First: back ? 1 : undefined,
    Previous: back ? page - 1 : undefined,
    Next: on ? page + 1 : undefined,
    Last: on ? pages : undefined,
  };
};
