/*
 * Draws the AccessWrapper registered in listParts, with the access worked out from the route
 * item's fx_access, and draws nothing when there is no wrapper or the route has no params.
 */
import { getAccess, PAGES } from '@/navigation/access/records';
import type { SettingsRecord } from '@/records/settings';
import { useAppSelector } from '@/store/hooks';

import { listParts } from './listParts';
import type { ListPureProps } from './listPureProps';

type Props = Pick<ListPureProps<unknown>, 'route' | 'settings' | 'screenTitle'>;

/** Lies over the list of a page that is closed to the member. */
export function AccessCover({ route, settings, screenTitle }: Props) {
  const ofSite = useAppSelector(state => state.settings.settings) as SettingsRecord;
  const { AccessWrapper } = listParts;
  if (!route?.params || !AccessWrapper) return null;
  // The list's own settings count only if they carry access_controls; otherwise the site's do.
  const rules = settings?.access_controls ? settings : ofSite;
  return (
    <AccessWrapper
      screenTitle={screenTitle}
      accessObject={getAccess(route.params.item?.fx_access, rules, PAGES.appPage)}
      pageType={PAGES.appPage}
      contentInset={0}
    />
  );
}
