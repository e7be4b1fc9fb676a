/*
 * Wraps its children in a button that opens an action sheet with a forum's title and full content
 * above its actions. The button can be given the forum directly, or take it from a context when it
 * stands inside the forum's header. The second way needs no props but children, so it can be
 * placed anywhere below the provider.
 */
import { createContext, type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import { prepareHtmlText } from '@/common/html';
import { GUTTER } from '@/config/theme/dimensions';
import { CustomHTML } from '@/content/html/CustomHTML';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import type { ForumRecord } from '@/records/forums';
import { useTheme } from '@/store/useTheme';
import type { ForumViewModel } from '@/store/viewModels/forums';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { ActionSheetButtonWrapper } from '@/ui/actions/ActionSheetButtonWrapper';

/** The forum that the sheet is about. */
export interface SheetForum {
  forum: ForumViewModel;
  /**
   * The actions are typed for the record and get it as their object, while the text comes from the
   * view model. Both must describe the same forum.
   */
  record: ForumRecord;
  actionButtons: readonly ActionButtonSpec<ForumRecord>[];
  navigation: ScreenNavigation;
}

interface Props extends SheetForum {
  accessibilityLabel?: string;
  children: ReactNode;
}

/** Opens the sheet with all that a forum says about itself, above what can be done with it. */
export function ForumSheetButton(props: Props) {
  const { forum, record, actionButtons, navigation, accessibilityLabel, children } = props;
  const { global, colors } = useTheme();
  // Links in the content go through the app's own link handling, which needs the navigation of the
  // screen that the button stands on.
  const { attemptDeepLink } = useLinking(navigation);
  return (
    <ActionSheetButtonWrapper
      accessibilityLabel={accessibilityLabel}
      actionButtons={actionButtons}
      object={record}
      touchableStyle={styles.button}
      renderInnerContent={() => (
        <View style={styles.content}>
          {forum.title ? (
            <RichHtmlText
              richText={forum.title}
              limitLines={false}
              style={global.actionSheetHeaderTitle}
              colors={colors}
            />
          ) : null}
          <CustomHTML
            source={{ html: prepareHtmlText(forum.content) }}
            baseStyle={StyleSheet.flatten(global.actionSheetContent)}
            tagsStyles={{ p: { marginTop: 0, marginBottom: 0 } }}
            renderersProps={{ a: { onPress: attemptDeepLink(false) } }}
          />
        </View>
      )}
    >
      {children}
    </ActionSheetButtonWrapper>
  );
}

/**
 * Null stands for "not inside a forum's header".
 */
export const SheetForumContext = createContext<SheetForum | null>(null);

/** The same button for the forum whose header it stands in, which customers' components are given. */
export function ForumBottomSheetWrapper({ children }: { children?: ReactNode }) {
  // Outside a provider the children are returned bare: still readable, but pressing them opens no
  // sheet.
  const sheet = useContext(SheetForumContext);
  return sheet ? <ForumSheetButton {...sheet}>{children}</ForumSheetButton> : children;
}

/**
 * The minimum of 44 keeps small children easy to hit: an icon of 20 still gets a target of 44 by
 * 44.
 */
const styles = StyleSheet.create({
  button: { minWidth: 44, minHeight: 44, maxWidth: '100%', alignItems: 'center', justifyContent: 'center' },
  content: { padding: GUTTER, gap: 6 },
});
