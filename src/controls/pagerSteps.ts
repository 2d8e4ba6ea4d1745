/** The pages that the pager's buttons lead to; `undefined` for a button that leads nowhere. */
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
