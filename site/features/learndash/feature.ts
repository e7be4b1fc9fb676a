import type { CourseRecord } from '@/api/records/learndash';

import { stamp } from '../../core/clock';
import { orError } from '../../core/links';
import { refuse } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { courses } from './names';
import type { CourseRow } from './rows';

declare module '../../core/types' {
  interface Presenters {
    course(row: CourseRow, ask: Ask): CourseRecord;
  }
}

const course = (row: CourseRow, { site }: Ask): CourseRecord => ({
  id: row.id,
  link: `${site.url}/courses/${row.slug}/`,
  title: { rendered: row.title },
  content: { rendered: `<p>${row.text}</p>`, short: row.text },
  date_gmt: row.date,
  has_course_access: true,
  has_content_access: true,
  fx_access: { can_access: true },
});

const bySlug = ({ site, params }: Ask): CourseRow =>
  site.db.courses.by('slug', params.slug ?? '')[0] ??
  refuse(404, 'learndash_json_course_invalid_id', 'Invalid course ID.');

export const feature: Feature = {
  name: 'learndash',
  firstIds: { courses: 1_700_001 },
  show: { course },
  seed({ db, ago }) {
    db.courses.add({
      id: courses.knots,
      slug: 'seven-knots',
      title: 'Seven Knots for Every Boat',
      text: 'An evening course with a piece of rope for everybody.',
      date: stamp(ago('60d')),
    });
  },
  links(on) {
    on('/courses/:slug', {
      resolve: ask => {
        const embedded = orError(() => ask.site.show.course(bySlug(ask), ask));
        return {
          url: '',
          action: 'open_sfwd-courses',
          namespace: 'fxapp_lms',
          item_id: embedded.id ?? 0,
          _embedded: { course: [embedded] },
        };
      },
      page: ask => {
        const row = bySlug(ask);
        return sitePage(ask, row.title, `<p>${row.text}</p>`);
      },
    });
  },
};
