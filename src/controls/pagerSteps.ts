/** Where the buttons of the pager lead; nothing where that is nowhere. */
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
