/*
 * Turns the forums within a forum into rows, each drawn by a customer's component or by
 * SubForumRow. What a row shows and does on a press comes from its view model, but whether it is
 * loading is read from the store. Without subForums nothing is mapped and the result is undefined.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { isSameId } from '@/common/records';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';
import type { SubForumViewModel } from '@/store/viewModels/forums';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  subForums?: readonly SubForumViewModel[];
  global: GlobalStyles;
  colors: ThemeColors;
}

interface RowProps extends Pick<Props, 'global' | 'colors'> {
  subForum: SubForumViewModel;
}

function SubForumRow({ subForum, global, colors }: RowProps) {
  const title = titleTrim(subForum.title);
  // Several forums can be loading at once, so the state holds a list of ids. Selecting a boolean
  // from it means that the row is redrawn for its own forum and not whenever another one starts or
  // stops.
  const isLoading = useAppSelector(({ singleForum }) =>
    singleForum.loadingForum.some(id => isSameId(id, subForum.id)),
  );
  // A plain function that returns elements. As a component defined in here it would be a new type
  // on each render, and React would mount its icon and text anew.
  const count = (icon: 'user-friends-alt' | 'reply', value: number | string) => (
    <View style={styles.count}>
      <Icon
        fontIconName={icon}
        weight={400}
        tintColor={colors.textIconColor}
        styles={icon === 'reply' ? styles.iconReply : styles.iconMember}
      />
      <Text style={global.itemMeta}>{value}</Text>
    </View>
  );
  // The label needs a number to choose the plural form. A count that can't be read as one gives
  // NaN, and NaN || 0 is 0. The visible count shows the value as it came.
  return (
    <AppTouchableOpacity
      accessibilityLabel={`${title}, ${t('forums:topics', { count: Number(subForum.topicCount) || 0 })}`}
      onPress={subForum.onClick}
      style={styles.row}
    >
      <Icon
        fontIconName="corner-left"
        weight={400}
        tintColor={colors.textIconColor}
        styles={styles.iconSubforum}
      />
      <Text numberOfLines={2} style={[global.subForumTitle, styles.subForumTitle]}>
        {title}
      </Text>
      {isLoading ? <ActivityIndicator size="small" color={colors.textIconColor} /> : null}
      {count('user-friends-alt', subForum.topicCount)}
      {count('reply', subForum.replyCount)}
    </AppTouchableOpacity>
  );
}

/** The forums within a forum. */
export const SubForumList = ({ subForums, global, colors }: Props) =>
  subForums?.map(subForum => (
    <HookComponent
      key={subForum.id}
      Custom={getExternalCodeSetup().forumSingleHooksApi.SubForumItemComponent}
      Default={SubForumRow}
      subForum={subForum}
      global={global}
      colors={colors}
      styles={styles}
    />
  ));

/**
 * SubForumRow reads these directly, but they are also passed as a prop for customers' rows, which
 * may rely on the names of the keys.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  iconSubforum: { width: 16, height: 16 },
  iconReply: { width: 16, height: 16 },
  iconMember: { width: 16, height: 16 },
  subForumTitle: { flex: 1 },
  count: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
