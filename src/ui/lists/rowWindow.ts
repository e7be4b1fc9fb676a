/**
 * How many rows stay mounted: two screens above and below the visible one. The toolkit's own ten make some 170
 * rows of a feed, and a browser that stutters.
 */
export const rowWindow = {
  windowSize: 5, // screens
  maxToRenderPerBatch: 10,
  updateCellsBatchingPeriod: 30, // ms
} as const;
