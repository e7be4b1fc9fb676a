import { type ComponentProps, type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';

import { Header } from '../../composer/frame/ComposerHeader';
import { CreatePost } from '../../composer/frame/CreatePost';
import type { CreatePostProps } from '../../composer/frame/props';
import { useUploads } from '../../composer/frame/useUploads';
import type { SubmitRecord } from '../../composer/types';
import { WritingFooter } from './WritingFooter';
import { WritingPage } from './WritingPage';

interface Props extends Omit<CreatePostProps, 'renderPage' | 'renderKeybordOptions'> {
  title: string;
  submitLabel: string;
  isSending: boolean;
  onSubmit(post: SubmitRecord): void; // never while something is still on its way
  top: ReactNode; // stays above the page while it scrolls
  page: Omit<ComponentProps<typeof WritingPage>, 'composer' | 'onFocusChange'>;
  footer: Omit<ComponentProps<typeof WritingFooter>, 'options' | 'isTextFocused'>;
}

/** The composer as the forums have it, for a discussion and for a reply. */
export function WritingFrame(props: Props) {
  const { title, submitLabel, isSending, onSubmit, top, page, footer, ...composing } = props;
  const uploads = useUploads();
  const [isTextFocused, setTextFocused] = useState(false);
  return (
    <CreatePost
      {...uploads}
      {...composing}
      mentionsEnabled
      previewComponent="forums"
      componentType="forums"
      onSubmit={post => {
        if (!isSending && !uploads.uploadedFilesReduxState?.documentLoading.size) onSubmit(post);
      }}
      keyboardOptionsBarStyle={styles.footer}
      renderPage={composer => (
        <>
          <Header
            title={title}
            cancelLabel={t('addTopic:cancel')}
            postLabel={submitLabel}
            handleSubmit={() => void composer.handleSubmit()}
            submitLoading={isSending}
            navigation={composing.navigation}
          />
          {top}
          <WritingPage {...page} composer={composer} onFocusChange={setTextFocused} />
        </>
      )}
      renderKeybordOptions={options => (
        <WritingFooter {...footer} options={options} isTextFocused={isTextFocused} />
      )}
    />
  );
}

const styles = StyleSheet.create({
  footer: { position: 'relative', borderTopWidth: 0 },
});
