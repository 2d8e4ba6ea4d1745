/** Pages of `size` entries in their order, the last one shorter. Nothing at all makes one empty page. */
export const chunkList = <T>(list: T[], size: number): T[][] =>
  Array.from({ length: Math.max(1, Math.ceil(list.length / size)) }, (_, page) =>
    list.slice(page * size, (page + 1) * size),
  );

/** The same, but with the last `size` entries on the last page: some of them stand on the page before too. */
export const fullPages = <T>(list: T[], size: number): T[][] =>
  chunkList(list, size).map((page, index) =>
    index > 0 ? list.slice(0, (index + 1) * size).slice(-size) : page,
  );
