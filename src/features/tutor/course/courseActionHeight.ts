let height = 100; // points, until the bar has been laid out

/** How much room the bar below a course takes; pages subtract it from the keyboard's. */
export const getCourseActionHeight = () => height;
export const setCourseActionHeight = (next: number) => {
  height = next;
};
