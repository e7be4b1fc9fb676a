import { useMemo } from 'react';

import { capitalizeString } from '@/common/text';
import { useAppSelector } from '@/store/hooks';

import { getTutorSettings } from '../data/tutorSelectors';

export interface TutorLabels {
  courses: string;
  lessons: string;
  quizzes: string;
  assignments: string;
}

/** What the site calls the parts of its courses. Some write the quizzes' field without its last letter. */
export function useTutorLabels(): TutorLabels {
  const settings = useAppSelector(getTutorSettings);
  return useMemo(() => {
    const label = (usual: string, ...fields: string[]) =>
      capitalizeString(fields.map(field => settings[field]).find(name => typeof name === 'string') ?? usual);
    return {
      courses: label('Courses', 'course_permalink_base'),
      lessons: label('Lessons', 'lesson_permalink_base'),
      quizzes: label('Quizzes', 'quiz_permalink_bas', 'quiz_permalink_base'),
      assignments: label('Assignments', 'assignment_permalink_base'),
    };
  }, [settings]);
}
