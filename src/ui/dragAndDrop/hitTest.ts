/** Where an answer can be dropped, in points from the container's corner, as if the list weren't scrolled. */
export interface Zone {
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

/** By the area's place in the list; one that hasn't been drawn yet is missing. */
export type Zones = readonly (Zone | undefined)[];

export function inRange(value: number, min: number, max: number, buffer = 0): boolean {
  'worklet';
  return value >= min - buffer && value <= max + buffer;
}

/**
 * The area at this point, -1 for none. Who misses them all gets the first that lies within `buffer` above or below.
 */
export function getDragDestination(area: Zones, x: number, y: number, buffer: number): number {
  'worklet';
  const find = (reach: number) =>
    area.findIndex(
      zone => zone !== undefined && inRange(x, zone.x1, zone.x2) && inRange(y, zone.y1, zone.y2, reach),
    );
  const hit = find(0);
  return hit < 0 ? find(buffer) : hit;
}
