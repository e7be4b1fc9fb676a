/**
 * Course texts for the later screens. The count picks between itemCount and its plural: 3 with the
 * plabel "lessons" gives "3 lessons".
 */
export const courses = {
  'course.enrolled': 'enrolled', // a number stands before it
  'course.itemCount': '{{count}} {{slabel}}',
  'course.itemCount_plural': '{{count}} {{plabel}}',
  'courses.stepsOutOf': '{{completedSteps}} of {{count}} steps',
  'courses.viewText': 'View {{courses}}',
  'courses.quiz_content_not_available': 'This quiz can’t be shown here',
  'lesson.contentTitle': '{{label}} content',
  'lessonTopic.markComplete': 'Mark Complete',
};
