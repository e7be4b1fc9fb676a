import type { Id } from '@/common/records';

import type { ActionConfig } from './ActionConfig';

interface Reportable {
  id?: Id;
  can_report?: unknown;
}

/** Offers "report" where the site allows it, under the site's own words when it gives some. */
export const reportAction = <T extends Reportable>(
  report: (id: T['id'], item: T) => void,
  label?: string | null,
): ActionConfig<T> => ({
  flow: [
    {
      check: item => item.can_report,
      buttons: [
        {
          icon: { fontIconName: 'flag', weight: 400 },
          label: label ?? 'profile:filterReport',
          isNavigation: true,
          doFunction: item => () => report(item.id, item),
        },
      ],
    },
  ],
});
