import type { getApi } from '@/api/getApi';
import type { HeaderValues } from '@/api/request';
import type { Query } from '@/hooks/define';
import { asObservable } from '@/store/createEpic';

import type { Completion, Id } from './courses/data/courseActions';

type Api = ReturnType<typeof getApi>;

/** Where courses, lessons and topics are read from, and where a completion goes: the site. */
export class ObservableRequestSelector {
  constructor(private readonly api: Api) {}

  getSingleCourse(id: Id, query: Query) {
    return asObservable(this.api.getSingleCourse(id, query));
  }
  getCourseDetails(id: Id, cookie: string) {
    return asObservable(this.api.getCourseDetails(id, cookie));
  }
  getCourseMembers(id: Id, query: Query) {
    return asObservable(this.api.getCourseMembers(id, query));
  }
  getLesson(id: Id, query: Query, cookie?: string) {
    return asObservable(this.api.getLesson(id, query, cookie));
  }
  loadTopicsOfLesson(lessonId: Id, courseId: Id, query: Query) {
    return asObservable(this.api.loadTopicsOfLesson(lessonId, courseId, query));
  }
  completeLesson(lessonId: Id, courseId: Id, action: Completion, headers?: HeaderValues) {
    return asObservable(this.api.completeLesson(lessonId, courseId, action, headers));
  }
  getSingleTopic(id: Id, query: Query, cookie?: string) {
    return asObservable(this.api.getSingleTopic(id, query, cookie));
  }
  completeTopic(id: Id, lessonId: Id, courseId: Id, action: Completion, headers?: HeaderValues) {
    return asObservable(this.api.completeTopic(id, lessonId, courseId, action, headers));
  }
}
