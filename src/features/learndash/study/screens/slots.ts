/*
 * Finds the customers' components for the parts of a study screen, so that callers can ask for
 * Action or Title without knowing the names in either API. The registry is read anew on each call,
 * not once at import.
 */
import type { Slot } from '@/hooks/define';
import { getExternalCodeSetup } from '@/hooks/registry';

type Part =
  | 'Header'
  | 'Title'
  | 'PrevNext'
  | 'Video'
  | 'WebView'
  | 'Offline'
  | 'MaterialsTitle'
  | 'AfterMaterials'
  | 'Action';

export const hookNames = { lesson: 'lessonSingleScreenApi', topic: 'learnTopicSingleScreenApi' } as const;

/** Lessons and topics are drawn alike; customers' code has names of its own for the parts of either. */
export function slotsOf(kind: 'lesson' | 'topic'): Record<Part, Slot> {
  const { lessonSingleScreenApi: lesson, learnTopicSingleScreenApi: topic } = getExternalCodeSetup();
  const api = kind === 'lesson' ? lesson : topic;
  // These four parts have different names in the two APIs; the five below share theirs and are
  // read from api.
  const own =
    kind === 'lesson'
      ? {
          Header: lesson.LessonScreenHeader,
          Title: lesson.LessonTitleComponent,
          MaterialsTitle: lesson.LessonMaterialsSectionTitle,
          Action: lesson.LessonActionComponent,
        }
      : {
          Header: topic.LearnTopicScreenHeader,
          Title: topic.LearnTopicTitleComponent,
          MaterialsTitle: topic.LearnTopicMaterialsSectionTitle,
          Action: topic.LearnTopicActionComponent,
        };
  // Because of the cast, the compiler may not notice a Part that is missing here: add new ones by
  // hand.
  return {
    ...own,
    PrevNext: api.PrevNextComponent,
    Video: api.VideoProgressionComponent,
    WebView: api.WebViewContentComponent,
    Offline: api.OfflineComponent,
    AfterMaterials: api.AfterMaterialsComponent,
  } as Record<Part, Slot>;
}
