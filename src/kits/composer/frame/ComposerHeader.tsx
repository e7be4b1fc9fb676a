/*
 * Draws the bar above a writing screen: the way out on the left, the title, and the button that
 * posts on the right. `Header` works out from the connection, the form's flags and the held rich
 * text whether posting is possible, and passes the result to the right side. That side is a
 * component from the hook registry if there is one, else `DefaultHeaderRight`. The text comes from
 * the nearest `RichTextProvider`; without one above the bar, it never hears of what is written.
 */
import { CommonActions } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { barTextScale, isAndroidEdgeToEdge } from '@/config/theme/dimensions';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { BarButtonText, toMargin } from '@/ui/header/BarText';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header as HeaderBar } from '@/ui/header/Header';
import { SaveButton } from '@/ui/header/SaveButton';
import { Icon } from '@/ui/icons/Icon';
import { tellOffline } from '@/ui/toasts/tellOffline';

import { useRichTextIsActive } from '../editor/richText';

interface Props {
  title: string;
  /**
   * May be empty beside the arrow: screen readers then get the common word for going back.
   */
  cancelLabel: string;
  showBackArrow?: boolean;
  postLabel: string;
  handleSubmit(): void;
  submitLoading?: boolean;
  /**
   * Gives a plain text button with a spinner beside its label; `headerRightOptions` are not drawn
   * with it.
   */
  rightButtonType?: 'secondary';
  headerRightOptions?(): ReactNode;
  /**
   * Counts as true when left out. False can be outweighed by written text or a poll.
   */
  isFormValid?: boolean;
  pollId?: number | null;
  /**
   * Also true when left out, but nothing outweighs a false one.
   */
  isPostTitleValid?: boolean;
  isEditComment?: boolean;
  /**
   * Matters for an edited comment alone: until it is true, there is nothing new to send.
   */
  isUpdated?: boolean;
  isWaiting?: boolean; // something of the post is still on its way
  hookApi?: 'addActivityScreenApi';
  navigation: ScreenNavigation;
  isMainNavigator?: boolean; // the app's first screen has nowhere to go back to
}

/**
 * Just what the default right side reads. `Header` passes more, such as `navigation` and `online`,
 * which a custom component can use.
 */
interface RightProps extends Pick<
  Props,
  'rightButtonType' | 'handleSubmit' | 'submitLoading' | 'postLabel' | 'headerRightOptions'
> {
  isDisabled: boolean;
}

function DefaultHeaderRight(props: RightProps) {
  const { rightButtonType, handleSubmit, submitLoading, postLabel, headerRightOptions, isDisabled } = props;
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  // Looks at the connection when pressed, so that a press without one brings a message and
  // `handleSubmit` isn't called.
  const post = () => {
    if (online) handleSubmit();
    else tellOffline();
  };
  if (rightButtonType === 'secondary')
    return (
      <AppTouchableOpacity
        role="button"
        hitSlop={8}
        onPress={post}
        style={[global.headerRightButton, styles.row]}
      >
        <Text maxFontSizeMultiplier={barTextScale} style={global.headerRightButtonText}>
          {postLabel}
        </Text>
        {submitLoading ? <ActivityIndicator size="small" color={colors.headerBg} /> : null}
      </AppTouchableOpacity>
    );
  return (
    <View style={styles.row}>
      {headerRightOptions?.()}
      <SaveButton label={postLabel} isSaving={submitLoading} isDisabled={isDisabled} save={post} />
    </View>
  );
}

/** The top of every full-screen writing screen. */
export function Header(props: Props) {
  const { title, cancelLabel, showBackArrow, navigation, isMainNavigator, hookApi } = props;
  const { isFormValid = true, isPostTitleValid = true, isEditComment, isUpdated, pollId } = props;
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  // Changes only between empty and filled, so the bar isn't drawn again for each letter.
  const holdsText = useRichTextIsActive();
  // One true line is enough to block posting. With `isFormValid` false, no text and a `pollId` of
  // 7, the fourth line is false and the poll can go out; offline, the first line blocks it all the
  // same.
  const isDisabled =
    !online ||
    Boolean(props.isWaiting) ||
    Boolean(isEditComment && !isUpdated) ||
    (!isFormValid && !holdsText && !pollId) ||
    !isPostTitleValid;
  return (
    <HeaderBar
      global={global}
      style={[isAndroidEdgeToEdge ? global.fakeHeader : global.header, global.headerBorder]}
      headerLeft={
        isMainNavigator ? null : (
          <AppTouchableOpacity
            role="button"
            accessibilityLabel={cancelLabel || t('common:back')}
            hitSlop={10}
            onPress={() => navigation.dispatch(CommonActions.goBack())}
            style={showBackArrow ? styles.back : styles.cancel}
          >
            {showBackArrow ? (
              <Icon
                icon={{ fontIconName: 'angle-left', weight: 400 }}
                tintColor={colors.headerIconColor}
                styles={styles.arrow}
              />
            ) : null}
            <BarButtonText style={global.headerText}>{cancelLabel}</BarButtonText>
          </AppTouchableOpacity>
        )
      }
      headerTitle={<BarTitle style={global.headerTitle}>{title}</BarTitle>}
      headerRight={
        <HookComponent
          Custom={getHookApiByName(hookApi)?.HeaderRightComponent}
          Default={DefaultHeaderRight}
          rightButtonType={props.rightButtonType}
          global={global}
          colors={colors}
          online={online}
          handleSubmit={props.handleSubmit}
          submitLoading={props.submitLoading}
          postLabel={props.postLabel}
          headerRightOptions={props.headerRightOptions}
          isDisabled={isDisabled}
          navigation={navigation}
          isFormValid={isFormValid}
          isEditComment={isEditComment}
          isUpdated={isUpdated}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  back: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  cancel: { marginStart: toMargin },
  arrow: { width: 24, height: 24 },
});
