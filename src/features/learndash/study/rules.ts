import type { TreeLesson, VideoProgressRecord } from '@/records/learndash';

interface VideoFacts {
  video: VideoProgressRecord | undefined;
  videoUrl: string | undefined;
  isWatched: boolean;
  areStepsDone: boolean; // all that hangs below the lesson or topic
  isCourseOpen: boolean; // the course is known, and the member may enter it
}

/** What the site's wishes for the video mean for the page around it. */
export function videoRules({ video, videoUrl, isWatched, areStepsDone, isCourseOpen }: VideoFacts) {
  if (!video) return { showVideo: false, showComplete: false, completeDisabled: true, isUnlocked: false };
  const { shown = '' } = video;
  return {
    showVideo: Boolean(videoUrl) && (shown === 'BEFORE' || (shown === 'AFTER' && areStepsDone)),
    showComplete:
      shown !== 'AFTER' || Boolean(video.shown_after_lesson_video_show_complete_button) || isWatched,
    completeDisabled: (shown !== '' && !isWatched) || !isCourseOpen,
    isUnlocked: shown !== 'BEFORE' || isWatched,
  };
}

export const isDone = ({ completed }: { completed?: boolean }) => completed === true;

export const areStepsDone = (lesson: TreeLesson | undefined): boolean =>
  lesson !== undefined && [...(lesson.topics ?? []), ...(lesson.quiz ?? [])].every(isDone);

interface Facts {
  isCompleting: boolean;
  isCompleted: boolean;
  mayUndo: boolean;
  isTimeLeft: boolean;
}

/** What pressing the button of a lesson does, or what has to be done first. */
export function lessonStep(
  facts: Facts & { areQuizzesDone: boolean; topics: readonly { completed?: boolean }[] | undefined },
) {
  if (facts.isCompleting) return 'nothing';
  if (facts.isCompleted && facts.mayUndo) return 'incomplete';
  if (!facts.areQuizzesDone) return 'quizzes';
  if (facts.isTimeLeft) return 'time';
  return facts.topics?.every(isDone) ? 'complete' : 'topics';
}

/** The same for a topic. */
export function topicStep(facts: Facts & { quizzes: readonly { completed?: boolean }[] | null }) {
  if (facts.isCompleting) return 'nothing';
  if (facts.isCompleted) return facts.mayUndo ? 'incomplete' : 'nothing';
  if (facts.isTimeLeft) return 'time';
  return (facts.quizzes ?? []).every(isDone) ? 'complete' : 'quizzes';
}
