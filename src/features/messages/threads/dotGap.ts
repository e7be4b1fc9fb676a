/** Width that the mark of unread messages takes beside a picture, in points. Read ones leave it free. */
export const dotGap = 8;
