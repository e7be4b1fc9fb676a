import type { ComponentProps } from 'react';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { MemberRecord } from '@/records/members';
import { useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';

import { MemberItem } from './MemberItem';

interface Props extends ComponentProps<typeof MemberItem> {
  index: number;
  rawData: MemberRecord; // as the site has sent it
  groupId?: number;
  groupMember?: boolean; // among the members of a group
}

/** A member's row, drawn by the customer's component where there is one. */
export function ListedMember(props: Props) {
  const { global, colors } = useTheme();
  return (
    <HookComponent
      Custom={getExternalCodeSetup().membersListHooksApi.MemberItemComponent}
      Default={MemberItem}
      settings={useAppSelector(getPlatformSettings)}
      locale={useAppSelector(state => state.config.language)}
      colors={colors}
      global={global}
      t={t}
      {...props}
    />
  );
}
