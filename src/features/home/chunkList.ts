/** Splits a list into pages of `size` entries. The last page may be shorter. An empty list has one empty page. */
export const chunkList = <T>(list: T[], size: number): T[][] =>
  Array.from({ length: Math.max(1, Math.ceil(list.length / size)) }, (_, page) =>
    list.slice(page * size, (page + 1) * size),
  );

/** Like `chunkList`, but the last page is filled up with entries that are also on the previous page. */
export const chunkIntoFullPages = <T>(list: T[], size: number): T[][] =>
  chunkList(list, size).map((page, index) =>
    index > 0 ? list.slice(0, (index + 1) * size).slice(-size) : page,
  );
