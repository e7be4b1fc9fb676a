/*
 * Lets the member write a comment on its own screen and hands the text to the submit function from
 * the route. The screen reads loading and success of the comment from the store and passes them to
 * the form. The form blocks a second press while one comment is being sent, refuses blank text
 * with an alert, and goes back once success turns true.
 */
import { CommonActions } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { RichTextProvider, useRichText } from '@/kits/composer/editor/richText';
import { Header } from '@/kits/composer/frame/ComposerHeader';
import { CreatePost } from '@/kits/composer/frame/CreatePost';
import type { TextHandle } from '@/kits/composer/types';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';
import { Field } from '@/ui/inputs/Field';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

interface HeaderProps {
  navigation: ScreenNavigation;
  handleSubmit(): void;
  submitLoading: boolean;
}

export const BlogCommentHeader = (props: HeaderProps) => (
  <Header
    {...props}
    title={t('blog:commentTitle')}
    cancelLabel={t('blog:cancelComment')}
    postLabel={t('blog:createComment')}
  />
);

interface ComposerProps {
  submit(text: string): void;
  /**
   * Where isFocused is absent, the screen counts as focused.
   */
  navigation: ScreenNavigation & { isFocused?(): boolean };
  createLoading: boolean;
  createSuccess: boolean;
}

/** A comment on a page of its own, which closes when it has been sent. */
export function BlogCreatePost({ submit, navigation, createLoading, createSuccess }: ComposerProps) {
  // A quarter of it caps the input: at a height of 800 points, the field grows from 40 up to 200.
  const windowHeight = useWindowHeight();
  const { text, setText } = useRichText('');
  const editor = useRef<TextHandle>(null);
  // Starts with the current value, so a success left in the store by an earlier comment doesn't
  // close the page as it opens.
  const wasSent = useRef(createSuccess);
  useEffect(() => {
    // Only the step from false to true counts. The ref is updated before leaving, so a rerun of
    // the effect with the same value does nothing.
    const isSentNow = createSuccess && !wasSent.current;
    wasSent.current = createSuccess;
    // When another screen lies on top, going back could close that one instead.
    if (isSentNow && navigation.isFocused?.() !== false) navigation.dispatch(CommonActions.goBack());
  }, [createSuccess, navigation]);

  const send = () => {
    // A press during sending is dropped silently; without this the same comment could go out
    // twice.
    if (createLoading) return;
    if (text.trim()) submit(text);
    else dialogs.alert(t('activities:emptyPostTitle'), t('activities:emptyPostMessage'));
  };
  return (
    <CreatePost
      navigation={navigation}
      textInputRef={editor}
      disableMedia
      renderPage={({ onInputFocus }) => (
        <>
          <BlogCommentHeader navigation={navigation} handleSubmit={send} submitLoading={createLoading} />
          <KeyboardAwareScrollView>
            <Field
              isPlain
              multiline
              autoFocus
              value={text}
              onChangeText={setText}
              onFocus={onInputFocus}
              placeholder={t('blog:replyPlaceholder')}
              style={[styles.input, { maxHeight: windowHeight / 4 }]}
            />
          </KeyboardAwareScrollView>
        </>
      )}
    />
  );
}

interface Props {
  navigation: ScreenNavigation;
  route: { params: { submit(text: string): void; isComment?: boolean } };
}

/**
 * Adds this screen's parameters to the shared route table, so that navigating to it is
 * type-checked.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    BlogReplyScreen: ParamsIn<Props>;
  }
}

export function BlogReplyScreen({ navigation, route }: Props) {
  const { loading, success } = useAppSelector(({ blog }) => blog.comment);
  // The provider sits above the form because the form itself calls useRichText.
  return (
    <RichTextProvider>
      <BlogCreatePost
        submit={route.params.submit}
        navigation={navigation}
        createLoading={loading}
        createSuccess={success === true}
      />
    </RichTextProvider>
  );
}

const styles = StyleSheet.create({
  input: {
    minHeight: 40,
    padding: GUTTER,
  },
});
