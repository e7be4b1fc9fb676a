/** How many more there are, short enough for a small circle: "+12", "+3K". */
export function overflowCount(count: number): string {
  if (count < 1000) return `+${count}`;
  return count < 100_000 ? `+${Math.round(count / 1000)}K` : '+999k';
}
