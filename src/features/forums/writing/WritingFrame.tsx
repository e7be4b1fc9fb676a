/*
 * Connects CreatePost with the forum page and the footer, and holds the state these share. The
 * footer's measured height goes to the page for scrolling, and the page reports focus of the text,
 * which the footer passes to its options bar. CreatePost calls the two render functions with the
 * composer and its options.
 */
import { type ComponentProps, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { Header } from '@/kits/composer/frame/ComposerHeader';
import { CreatePost } from '@/kits/composer/frame/CreatePost';
import { useSendUnlessNewer } from '@/kits/composer/frame/NewestFirst';
import type { CreatePostProps } from '@/kits/composer/frame/props';
import { useUploads } from '@/kits/composer/frame/useUploads';

import { WritingFooter } from './WritingFooter';
import { WritingPage } from './WritingPage';

interface Props extends Omit<CreatePostProps, 'renderPage' | 'renderKeybordOptions'> {
  title: string;
  submitLabel: string;
  isSending: boolean;
  isSent: boolean;
  top: ReactNode; // stays above the page while it scrolls
  wasLeft: boolean; // it begins with what was left here unsent
  /**
   * The omitted props are filled in by the frame itself, so callers can't set them.
   */
  page: Omit<
    ComponentProps<typeof WritingPage>,
    'composer' | 'footerHeight' | 'onFocusChange' | 'isUpdated' | 'isSending' | 'isSent'
  >;
  footer: Omit<ComponentProps<typeof WritingFooter>, 'options' | 'isTextFocused'>;
}

/** The composer as the forums have it, for a discussion and for a reply. */
export function WritingFrame(props: Props) {
  // Whatever isn't named here ends up in composing and goes on to CreatePost. A new prop meant for
  // the frame alone has to be taken out here.
  const { title, submitLabel, isSending, isSent, top, wasLeft, page, footer, ...composing } = props;
  const uploads = useUploads();
  const { isChecking } = useSendUnlessNewer();
  // A begunOn that is defined marks a correction, even when it is an empty string. Its keptAt is
  // dropped as soon as sending starts, while a new post keeps its own until isSent.
  const isChangeSending = isSending && page.begunOn !== undefined; // what it adds wouldn't be known again
  const [isTextFocused, setTextFocused] = useState(false);
  // The prop counts only as the starting value; later changes come through setIsUpdated. Restored
  // text is thus treated as updated before anything is typed.
  const [isUpdated, setIsUpdated] = useState(wasLeft);
  // Zero until the first layout. It is measured again when the footer changes size, as when rows
  // are hidden for lack of room.
  const [footerHeight, setFooterHeight] = useState(0);
  return (
    <CreatePost
      {...uploads}
      {...composing}
      mentionsEnabled
      previewComponent="forums"
      componentType="forums"
      keptAt={isSent || isChangeSending ? undefined : `forums ${page.place}`}
      isOnItsWay={isSending}
      hasArrived={!wasLeft}
      isUpdated={isUpdated}
      setIsUpdated={setIsUpdated}
      keyboardOptionsBarStyle={styles.footer}
      renderPage={composer => (
        <>
          <Header
            title={title}
            cancelLabel={t('addTopic:cancel')}
            postLabel={submitLabel}
            handleSubmit={() => void composer.handleSubmit()}
            submitLoading={isSending || isSent || isChecking || composer.isPosting}
            isWaiting={composer.isWaiting}
            navigation={composing.navigation}
          />
          {top}
          <WritingPage
            {...page}
            {...{ composer, footerHeight, isUpdated, isSending, isSent }}
            onFocusChange={setTextFocused}
          />
        </>
      )}
      renderKeybordOptions={options => (
        <View onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)}>
          <WritingFooter {...footer} options={options} isTextFocused={isTextFocused} />
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({
  footer: { position: 'relative', borderTopWidth: 0 },
});
