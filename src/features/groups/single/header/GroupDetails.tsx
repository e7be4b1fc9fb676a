/*
 * Writes the group's title and, below it, one line with its kind and its number of members. The
 * two flags go to groupStatusTranslation, which makes the words for type and privacy, and dotted
 * joins them with the count. Styles and translation come in as props, the font scaling from the
 * theme hook.
 */
import { StyleSheet, Text, View } from 'react-native';

import type { Translate } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { dotted } from '@/config/theme/rtl';
import { useTheme } from '@/store/useTheme';
import {
  groupMembersCountTranslation,
  groupStatusTranslation,
  type GroupViewModel,
} from '@/store/viewModels/groups';

export interface GroupDetailsProps {
  group: GroupViewModel;
  /**
   * Other values, or none, leave the text at its usual side.
   */
  headerStyle?: string; // "centered"
  showGroupType: boolean;
  showGroupPrivacy: boolean;
  global: GlobalStyles;
  t: Translate;
}

/** Who the group is: its name, what kind of group, how many belong to it. */
export function GroupDetailsComponent(props: GroupDetailsProps) {
  const { group, headerStyle, showGroupType, showGroupPrivacy, global, t } = props;
  const { calcFontSize } = useTheme();
  const status = groupStatusTranslation(t, group, showGroupType, showGroupPrivacy);
  // Either a style or false, which React Native skips in a style array. Both texts use it, so they
  // are aligned alike.
  const centred = headerStyle === 'centered' && styles.centred;
  return (
    <View style={styles.details}>
      <Text role="heading" style={[global.textHeaderTitle, { fontSize: calcFontSize(24) }, centred]}>
        {group.title}
      </Text>
      <Text style={[global.textHeaderMeta, centred]}>
        {dotted([status, groupMembersCountTranslation(t, group)])}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  details: { paddingHorizontal: GUTTER, paddingTop: 16, gap: 4 },
  centred: { textAlign: 'center' },
});
