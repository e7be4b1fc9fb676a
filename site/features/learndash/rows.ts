export type CourseRow = { id: number; slug: string; title: string; text: string; date: string };

declare module '../../core/types' {
  interface Tables {
    courses: CourseRow;
  }
}
