/*
 * Wraps its children in a button that opens a group's action sheet. The sheet's header and
 * description are built here as render functions, while opening it and showing the buttons is left
 * to ActionSheetButtonWrapper. Guests get the sheet without any actions.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { CustomHTML } from '@/content/html/CustomHTML';
import { getGroupAvatarImage, useGroupPictureSettings } from '@/kits/groups/groupPictures';
import { useAppSelector } from '@/store/hooks';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { ActionSheetButtonWrapper } from '@/ui/actions/ActionSheetButtonWrapper';
import { ActionSheetHeader } from '@/ui/actions/ActionSheetHeader';

import type { ActionGroup } from '../itemActions/groupActionButtons';

interface Props {
  group: ActionGroup;
  actionButtons: readonly ActionButtonSpec<ActionGroup>[];
  children: ReactNode;
  accessibilityLabel: string;
  touchableStyle?: StyleProp<ViewStyle>;
  disabled?: boolean;
  /**
   * Called for links within the description; address is what the link points to.
   */
  onLinkPress?(event: unknown, address: string): void;
  showContent?: boolean; // who the group is, above what can be done
  withCancelButton?: boolean;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

/** Opens a group's sheet: what it is about, and what the member can do about it. */
export function GroupActionSheetWrapper({
  actionButtons,
  group,
  onLinkPress,
  showContent = true,
  ...props
}: Props) {
  // Read from props without being taken out of them, so global and colors still reach the wrapper
  // below through the spread.
  const { global, colors } = props;
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const pictures = useGroupPictureSettings();
  // Both parts are functions, so the description's HTML isn't rendered until the sheet calls for
  // it.
  const content = {
    renderSheetHeader: (close: () => void) => (
      <ActionSheetHeader
        title={group.title}
        avatarSource={getGroupAvatarImage(group, pictures)}
        closeBottomSheet={close}
        global={global}
        colors={colors}
      />
    ),
    // The global text style is flattened into one plain object first, since it is spread here and
    // given its own line height.
    renderInnerContent: () => (
      <View style={styles.description}>
        <CustomHTML
          source={{ html: group.contentRendered }}
          baseStyle={{ ...StyleSheet.flatten(global.text), lineHeight: 23 }}
          tagsStyles={{ a: { color: colors.linkColor } }}
          renderersProps={{ a: { onPress: onLinkPress } }}
        />
      </View>
    ),
  };
  // With showContent false the spread adds nothing, and the sheet gets neither header nor
  // description. A guest's empty list is decided here, so callers can pass their actions without
  // checking the login.
  return (
    <ActionSheetButtonWrapper
      {...props}
      {...(showContent && content)}
      object={group}
      actionButtons={isLoggedIn ? actionButtons : []}
    />
  );
}

const styles = StyleSheet.create({ description: { paddingHorizontal: 4 } });
