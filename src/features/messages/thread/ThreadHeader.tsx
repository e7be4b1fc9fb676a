/*
 * Draws the top bar of a conversation from the raw thread and the flags its host passes. The
 * thread is turned into a view model, and on that item hang the rich title, the people count and
 * the options menu; without it, as for a new message, a plain title stands there instead. Both the
 * options menu and the participants sheet are wired to hide the keyboard when they show. The sheet
 * hands it back on closing, but only while the screen still has focus.
 */
import { CommonActions, useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { readableOn } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { barTextScale } from '@/config/theme/dimensions';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import type { KeyboardRest } from '@/kits/composer/frame/useKeyboardRest';
import type { Thread } from '@/kits/messages/records';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { backButton } from '@/ui/buttons/backButton';
import { BarText } from '@/ui/header/BarText';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';
import { Icon } from '@/ui/icons/Icon';
import { FadingLoader } from '@/ui/loaders/FadingLoader';

import type { ThreadViewModel } from '../data/threadViewModel';
import { useToThreadViewModel } from '../data/useToThreadViewModel';
import { ConversationOptions } from '../threads/ConversationOptions';
import { ParticipantsSheet } from './ParticipantsSheet';

/** What hosts of the screen may hide or replace. */
export interface HeaderParts {
  /**
   * Takes away the whole bar, title and buttons alike, so the other flags then have no effect.
   */
  hideNavigationHeader?: boolean;
  hideBackButton?: boolean;
  hideActionButton?: boolean;
  hideCancelButton?: boolean;
  /**
   * Stands in place of the thread's own title. Even an empty string replaces it, since only null
   * or undefined falls back to the item; for a new message it isn't used.
   */
  screenTitle?: string;
}

interface Props extends HeaderParts {
  navigation: ScreenNavigation;
  /**
   * While undefined, the title is screenTitle alone, and the people count and the options are left
   * out.
   */
  thread: Thread | undefined;
  isNewMessage: boolean;
  isLinkLoading: boolean;
  keyboard: KeyboardRest;
}

interface ParticipantsProps extends Pick<Props, 'navigation' | 'keyboard'> {
  item: ThreadViewModel;
}

/** How many people take part; a press shows who. Of two nobody needs to be told. */
function ConversationParticipants({ item, navigation, keyboard }: ParticipantsProps) {
  const { global, colors } = useTheme();
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const loaded = useAppSelector(state => state.thread.currentRecipients.recipientsCount);
  const [isOpen, setOpen] = useState(false);
  const isFocused = useIsFocused(); // no longer, when a member's profile has been opened from the sheet
  // A count of 0 in the store gives way to the one in the item: 0 and 5 make 5, while 8 and 5 make
  // 8. If both are 0, a loader holds the place; a count of 1 shows nothing, and from 2 on the
  // label appears.
  const count = loaded || item.recipientsCount;
  if (count === 0) return <FadingLoader type="metaTextLine" width={70} global={global} colors={colors} />;
  if (count < 2) return null;
  // The text lies on the header's background, so its colour is fitted to headerBg; label and arrow
  // share the result.
  const color = readableOn(colors.descLightTextColor, colors.headerBg);
  return (
    <>
      <AppTouchableOpacity
        role="button"
        hitSlop={10}
        onPress={() => {
          keyboard.hide();
          setOpen(true);
        }}
        style={styles.people}
      >
        <BarText style={[global.textMeta, { color }]}>{t('members:peopleCount', { count })}</BarText>
        <Icon fontIconName="angle-down" weight={400} size={14} tintColor={color} />
      </AppTouchableOpacity>
      {isOpen ? (
        <ParticipantsSheet
          item={item}
          toUserBasedOnSettings={toUserBasedOnSettings}
          closeModal={() => {
            // The sheet is unmounted either way, but the keyboard returns only if this screen is
            // in front. After a profile was opened from the sheet, giving it back would act on a
            // screen the member has left.
            setOpen(false);
            if (isFocused) keyboard.giveBack();
          }}
        />
      ) : null}
    </>
  );
}

/** The top of a conversation: with whom, and what can be done with it. */
export function ThreadHeader(props: Props) {
  const { navigation, thread, isNewMessage, keyboard, screenTitle } = props;
  const { global, colors } = useTheme();
  const toViewModel = useToThreadViewModel();
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  // Has to come after the hooks, for React needs them to run in the same order on each render,
  // whether the bar is hidden or not.
  if (props.hideNavigationHeader) return null;

  // Stays undefined for a new message even if a thread is passed along.
  const item = thread && !isNewMessage ? toViewModel(thread) : undefined;
  const title = item ? (
    <>
      <RichHtmlText
        role="heading"
        maxFontSizeMultiplier={barTextScale}
        richText={screenTitle ?? item.title}
        style={[global.headerTitle, styles.text]}
        colors={colors}
      />
      <ConversationParticipants item={item} navigation={navigation} keyboard={keyboard} />
    </>
  ) : (
    <BarTitle style={global.headerTitle}>
      {isNewMessage ? t('messages:headerCreateTitle') : screenTitle}
    </BarTitle>
  );
  // A new message has no back button, so this goes back in its stead.
  const cancel = () => navigation.dispatch(CommonActions.goBack());
  return (
    <Header
      global={global}
      style={[global.header, global.headerBorder]}
      titleStyle={styles.title}
      headerTitle={title}
      headerLeft={
        isNewMessage || props.hideBackButton
          ? null
          : backButton({ navigation, headerColor: colors.headerIconColor })
      }
      headerRight={
        <View style={styles.right}>
          {props.isLinkLoading ? <ActivityIndicator size="small" color={colors.headerIconColor} /> : null}
          {item && !props.hideActionButton ? (
            <ConversationOptions
              item={item}
              toUserBasedOnSettings={toUserBasedOnSettings}
              color={colors.headerIconColor}
              onActionSheetShow={keyboard.hide}
              actionButtonTouchableStyle={styles.options}
            />
          ) : null}
          {isNewMessage && !props.hideCancelButton ? (
            <AppTouchableOpacity role="button" hitSlop={12} onPress={cancel} style={styles.options}>
              <BarText style={global.headerTextButton}>{t('messages:createCancel')}</BarText>
            </AppTouchableOpacity>
          ) : null}
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  title: { alignItems: 'center' },
  text: { textAlign: 'center' },
  people: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  right: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  options: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
