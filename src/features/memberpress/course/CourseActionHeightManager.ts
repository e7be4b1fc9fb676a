/** How much room the bar below a course takes: content leaves it free, also before the next bar is measured. */
export class CourseActionHeightManager {
  private static height = 80; // points

  setHeight = (height: number) => {
    CourseActionHeightManager.height = height;
  };

  getHeight = () => CourseActionHeightManager.height;
}

export const { getHeight: getCourseActionHeight, setHeight: setCourseActionHeight } =
  new CourseActionHeightManager();
