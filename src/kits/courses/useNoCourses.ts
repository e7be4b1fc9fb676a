import { useMemo } from 'react';

import { t } from '@/config/languages/i18n';

import { useLearnDashLabels } from './labels';

/** In place of a list of courses that has none. */
export function useNoCourses() {
  const { labels } = useLearnDashLabels();
  return useMemo(
    () => ({
      title: t('empty:coursesTitle', { label: labels.courses }),
      text: t('empty:coursesText'),
      icon: { fontIconName: 'course-slash', weight: 400 },
    }),
    [labels],
  );
}
