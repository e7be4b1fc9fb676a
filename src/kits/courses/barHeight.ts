/** How much room a bar at the bottom takes; pages leave it free, also before the next bar is laid out. */
export function createBarHeight(first: number /* points */) {
  let height = first;
  return {
    get: () => height,
    set(next: number) {
      height = next;
    },
  };
}
