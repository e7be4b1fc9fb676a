/*
 * Works out whether a post can be liked or reacted to, what the member gave, and which action a
 * press sends. reactionTo depends on nothing but post and settings; useReaction feeds it from the
 * store and dispatches the action it makes.
 */
import type { PlatformSettingsRecord } from '@/api/records/settings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';

import { activityFavoriteRequest } from '../../actions';
import type { ActivityViewModel } from '../../viewModel';

type Reactable = Pick<ActivityViewModel, 'id' | 'isFavorite' | 'reactionId' | 'can_favorite'>;

/** How a member stands to a post: by a like, or by a reaction where the site has several. */
export function reactionTo(item: Reactable, settings: PlatformSettingsRecord) {
  const isEmotional = settings[Settings.REACTIONS_MODE] === 'emotions';
  const emotions = settings[Settings.REACTIONS_EMOTIONS] ?? [];
  // A reactionId that is not among the emotions counts as no reaction.
  const current = isEmotional ? emotions.find(({ id }) => id === item.reactionId) : undefined;
  // The first emotion is what a press gives. With no emotions set up it is undefined, and the post
  // falls back to a plain like by isFavorite.
  const usual = isEmotional ? emotions[0] : undefined;
  return {
    isOffered:
      Boolean(settings[Settings.ENABLE_ACTIVITY_LIKE] || settings[Settings.ENABLE_ACTIVITY_REACTIONS]) &&
      Boolean(item.can_favorite),
    isGiven: Boolean(current ?? (!usual && item.isFavorite)),
    current,
    emotions,
    button: isEmotional ? settings[Settings.REACTIONS_BUTTON] : undefined,
    /** Gives the usual one, or takes back what was given. */
    toggled() {
      // With emotions 1 and 2, a post with reactionId 2 sends unreaction for 2, and one without a
      // reaction sends reaction for 1.
      const { id } = item;
      if (current) return activityFavoriteRequest(id, 'unreaction', true, current.id, 'activity');
      if (usual) return activityFavoriteRequest(id, 'reaction', true, usual.id, 'activity');
      return activityFavoriteRequest(id, item.isFavorite ? 'unfavorite' : 'favorite');
    },
  };
}

export function useReaction(item: Reactable) {
  const dispatch = useAppDispatch();
  const settings = useAppSelector(getPlatformSettings);
  const isLoading = useAppSelector(state => state.activities.favorite.loading.has(item.id));
  const reaction = reactionTo(item, settings);
  return {
    ...reaction,
    // Presses are dropped while a request for this post is under way.
    toggle() {
      if (!isLoading) dispatch(reaction.toggled());
    },
  };
}
