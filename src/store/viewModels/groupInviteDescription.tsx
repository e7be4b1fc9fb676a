/*
 * Builds the line that tells who sent a group invitation and when. An empty string means a part is
 * unknown, and its joining word goes with it: "on" needs both inviter and date, so without an
 * inviter the line starts with the date.
 */
import { type StyleProp, Text, type TextStyle } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles } from '@/config/theme/globalStyle';

import type { GroupInviteViewModel } from './groups';

/** "Invited by Ann on Mar 5, 2024 at 7:04 AM", without what isn't known. */
export function groupInviteDescription(
  { inviterName, inviteDate, inviteTime }: Omit<GroupInviteViewModel, 'inviteMessage'>,
  t: Translate,
  global: GlobalStyles,
  style?: StyleProp<TextStyle>,
) {
  // Takes the font size of the surrounding text, so the name differs in weight alone.
  const emphasis = [global.textMetaSemiBold, { fontSize: global.itemMeta.fontSize }];
  return (
    <Text style={[global.itemMeta, style]}>
      {inviterName !== '' && (
        <>
          {`${t('group:invitedBy')} `}
          <Text style={emphasis}>{`${inviterName} `}</Text>
          {inviteDate !== '' && `${t('common:on').toLowerCase()} `}
        </>
      )}
      {inviteDate !== '' && `${inviteDate} `}
      {inviteTime !== '' && `${t('common:at').toLowerCase()} ${inviteTime}`}
    </Text>
  );
}
