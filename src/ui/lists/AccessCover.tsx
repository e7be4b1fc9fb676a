import { getAccess, PAGES } from '@/navigation/access/records';

import { listParts } from './listParts';
import type { ListPureProps } from './listPureProps';

type Props = Pick<ListPureProps<unknown>, 'route' | 'settings' | 'settingsForAccessControl' | 'screenTitle'>;

/** Lies over the list of a page that is closed to the member. */
export function AccessCover({ route, settings, settingsForAccessControl, screenTitle }: Props) {
  const { AccessWrapper } = listParts;
  if (!route?.params || !AccessWrapper) return null;
  const rules = settings?.access_controls ? settings : settingsForAccessControl;
  return (
    <AccessWrapper
      screenTitle={screenTitle}
      accessObject={getAccess(route.params.item?.fx_access, rules, PAGES.appPage)}
      pageType={PAGES.appPage}
      contentInset={0}
    />
  );
}
