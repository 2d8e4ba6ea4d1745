/** Pages of `size` entries in their order, the last one shorter. Nothing at all makes one empty page. */
export const chunkList = <T>(list: T[], size: number): T[][] =>
  Array.from({ length: Math.max(1, Math.ceil(list.length / size)) }, (_, page) =>
    list.slice(page * size, (page + 1) * size),
  );
