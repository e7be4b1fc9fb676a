/*
 * Works out how the member stands to a post or comment, and builds the actions that change it.
 * reactionTo derives everything from the item and the site's settings, without hooks. useReaction
 * feeds it from the store and wraps its actions in toggle and choose, which dispatch nothing while
 * a favorite request for the same id is loading.
 */
import type { PlatformSettingsRecord, ReactionEmotionRecord } from '@/records/settings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';

import { activityFavoriteRequest } from '../actions';
import type { ActivityViewModel } from '../viewModel';
import type { PickedItem } from './picker';

type Item = Pick<ActivityViewModel, 'id' | 'isFavorite' | 'reactionId' | 'can_favorite'>;

/**
 * One shared array, so that emotions stays the same object from render to render.
 */
const noEmotions: readonly ReactionEmotionRecord[] = [];

/** How a member stands to a post or comment: by a like, or by a reaction where the site has several. */
export function reactionTo(
  item: Item,
  settings: PlatformSettingsRecord,
  component: PickedItem['component'] = 'activity',
) {
  const { id } = item;
  const isEmotional = settings[Settings.REACTIONS_MODE] === 'emotions';
  // In any other mode the list is empty, which leaves current and usual undefined and makes
  // toggled a plain like.
  const emotions = (isEmotional && settings[Settings.REACTIONS_EMOTIONS]) || noEmotions;
  // When the reactionId matches no emotion, isGiven falls back to isFavorite, but only if the site
  // offers no emotions at all.
  const current = emotions.find(emotion => emotion.id === item.reactionId);
  const usual = emotions[0];
  // For a post either of two settings is enough; a comment has one of its own.
  const isOn =
    component === 'activity'
      ? settings[Settings.ENABLE_ACTIVITY_LIKE] || settings[Settings.ENABLE_ACTIVITY_REACTIONS]
      : settings[Settings.ENABLE_COMMENETS_REACTIONS];
  const chosen = (emotion: ReactionEmotionRecord) =>
    activityFavoriteRequest(id, 'reaction', true, emotion.id, component);
  return {
    isOffered: Boolean(isOn) && Boolean(item.can_favorite),
    isEmotional,
    isGiven: Boolean(current ?? (!usual && item.isFavorite)),
    current,
    emotions,
    button: isEmotional ? settings[Settings.REACTIONS_BUTTON] : undefined,
    chosen,
    /** Gives the usual one, or takes back what was given. */
    toggled() {
      // With emotions 1 and 2, a given 2 is taken back, and where nothing was given 1 is sent.
      // Without emotions the like is switched on or off.
      if (current) return activityFavoriteRequest(id, 'unreaction', true, current.id, component);
      return usual ? chosen(usual) : activityFavoriteRequest(id, item.isFavorite ? 'unfavorite' : 'favorite');
    },
  };
}

export function useReaction(item: Item, component?: PickedItem['component']) {
  const dispatch = useAppDispatch();
  const settings = useAppSelector(getPlatformSettings);
  const isLoading = useAppSelector(state => state.activities.favorite.loading.has(item.id));
  const reaction = reactionTo(item, settings, component);
  return {
    ...reaction,
    toggle() {
      if (!isLoading) dispatch(reaction.toggled());
    },
    choose(emotion: ReactionEmotionRecord) {
      if (!isLoading) dispatch(reaction.chosen(emotion));
    },
  };
}

export type Reaction = ReturnType<typeof useReaction>;
