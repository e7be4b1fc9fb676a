import { type ComponentProps, type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { getApi } from '@/api/getApi';
import { t } from '@/config/languages/i18n';
import { useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { chooseText, type Draft } from '../editor/chooseText';
import { Header } from './ComposerHeader';

interface Props<T> {
  ask(api: ReturnType<typeof getApi>): PromiseLike<T>;
  /** What was left unsent here, and the newest text as the editor gets it. */
  draftOf(newest: T, state: RootState): { draft: Draft; text: string };
  header: Pick<ComponentProps<typeof Header>, 'title' | 'cancelLabel' | 'postLabel' | 'navigation'>;
  children(newest: T): ReactNode;
}

const noPost = () => {};

/**
 * Whoever edits something begins with what the site has now. The phone's own record may be days old, and what others, or
 * the member's other devices, have changed since would go back.
 */
export function NewestFirst<T extends object>({ ask, draftOf, header, children }: Props<T>) {
  const { global, colors } = useTheme();
  const store = useAppStore();
  const latest = useLatest({ ask, draftOf });
  const [newest, setNewest] = useState<T>();
  const [hasFailed, setFailed] = useState(false);
  const isHere = useRef(true);
  const load = useCallback(async () => {
    try {
      const answer = await latest.current.ask(getApi(store.getState().config));
      if (!isHere.current) return;
      const { draft, text } = latest.current.draftOf(answer, store.getState());
      await chooseText(draft, text);
      setNewest(answer);
    } catch {
      setFailed(true);
    }
  }, [latest, store]);
  useEffect(() => {
    isHere.current = true;
    const frame = requestAnimationFrame(() => void load());
    return () => {
      isHere.current = false;
      cancelAnimationFrame(frame);
    };
  }, [load]);

  if (newest) return children(newest);
  return (
    <View style={[global.container, { backgroundColor: colors.bodyFrontBg }]}>
      <Header {...header} isWaiting handleSubmit={noPost} />
      {hasFailed ? (
        <ListFailure
          t={t}
          onRetry={() => {
            setFailed(false);
            void load();
          }}
        />
      ) : (
        <ActivityIndicator color={colors.textIconColor} style={styles.waiting} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { marginTop: 40 },
});
