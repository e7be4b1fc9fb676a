/*
 * Shows a member's avatar above a message that ends in the member's name, or nothing without a
 * user. The name is nested in the message's `Text`, so the two wrap as one sentence while the name
 * keeps its own style.
 */
import { StyleSheet, Text, View } from 'react-native';

import { titleTrim } from '@/common/text';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import type { MemberRecord } from '@/records/members';

import { AppAvatar } from '../avatars/AppAvatar';

interface Props {
  user?: Partial<MemberRecord> | null;
  message: string;
  global: GlobalStyles;
}

export const ViewAsModalHeader = ({ user, message, global }: Props) =>
  user ? (
    <View style={styles.column}>
      <AppAvatar size={50} source={{ uri: user.avatar_urls?.full ?? '' }} />
      <Text style={[global.viewAsRestoreHeaderTitle, styles.text]}>
        {message} <Text style={global.viewAsRestoreHeaderUser}>{titleTrim(user.name)}</Text>
      </Text>
    </View>
  ) : null;

const styles = StyleSheet.create({
  column: { alignItems: 'center', paddingBottom: 30 },
  text: { marginTop: 12 },
});
