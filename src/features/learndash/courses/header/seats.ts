/** What a site with limited places tells of a course. */
interface SeatStatus {
  is_seats_available?: boolean;
  btn_text?: string;
}

/** A course that says nothing of its seats has some. */
export const isCourseFull = (status: SeatStatus | null | undefined): boolean =>
  status?.is_seats_available !== undefined && !status.is_seats_available;
