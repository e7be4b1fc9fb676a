/*
 * Shows the cards of the sites, and above them a spinner, a failure with a retry or a note that
 * there are none, as the state from useSiteChoice demands. A tap on a card only records the
 * choice; moving there is left to the button of the screen.
 */
import { View } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { SiteRecord } from '@/records/settings';
import { useAppDispatch } from '@/store/hooks';
import { fetchSites } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';
import { EmptyList } from '@/ui/loaders/EmptyList';

import { type CardColors, ChoiceCard } from './ChoiceCard';
import type { useSiteChoice } from './useSiteChoice';

interface Props {
  /**
   * The result of the hook is passed in and the hook isn't called here, as a second call would
   * keep a choice of its own that the screen's button knows nothing of.
   */
  of: ReturnType<typeof useSiteChoice>;
  isWaiting: boolean;
  colors: CardColors;
}

const icon = { fontIconName: 'globe', weight: 400 };

/** The sites of the network, or why there are none. */
export function SiteList({ of: list, isWaiting, colors }: Props) {
  const dispatch = useAppDispatch();
  const { global, colors: themeColors } = useTheme();
  const { sites, choice, choose } = list;
  // Sites that were never loaded don't count as empty. While the caller waits the note is held
  // back, so it can't stand beside the spinner.
  const isEmpty = list.isLoaded && sites.length === 0 && !isWaiting;
  // The choice is found by blog_id and not by object, so the right card stays marked when the
  // sites are loaded again.
  return (
    <>
      {isWaiting ? <AppActivityIndicator colors={themeColors} /> : null}
      {list.hasFailed ? <ListFailure t={t} onRetry={() => dispatch(fetchSites())} /> : null}
      {isEmpty ? <EmptyList global={global} emptyText={{ icon, title: t('sites:empty') }} /> : null}
      <View role="radiogroup" aria-label={t('sites:title')}>
        {sites.map((site: SiteRecord) => (
          <ChoiceCard
            key={site.blog_id}
            title={site.blogname}
            isChosen={site.blog_id === choice?.blog_id}
            colors={colors}
            onPress={() => choose(site)}
          />
        ))}
      </View>
    </>
  );
}
