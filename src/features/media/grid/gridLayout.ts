export const ITEM_MARGIN = 1; // between tiles, points

export interface GridLayout {
  columns: number;
  width: number; // of a tile
  height: number;
}

/** Four square photos in a row, or two lying videos. */
export function gridLayout(onlyVideos: boolean, screenWidth: number): GridLayout {
  const columns = onlyVideos ? 2 : 4;
  const width = (screenWidth - ITEM_MARGIN * (columns - 1)) / columns;
  return { columns, width, height: onlyVideos ? width * 0.5625 : width };
}

export function rowsOf<T>(items: readonly T[], columns: number): (readonly T[])[] {
  const rows: T[][] = [];
  for (let start = 0; start < items.length; start += columns) rows.push(items.slice(start, start + columns));
  return rows;
}
