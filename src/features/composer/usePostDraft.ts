import { useEffect, useMemo, useState } from 'react';

import type { PostTarget } from '@/kits/composer/target/ActivityPrivacySelect';
import { socialGroupRequested } from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { PollRecord } from '@/records/activity';
import type { Audience } from '@/records/common';
import type { GroupRecord } from '@/records/groups';
import type { FeaturedImageRecord } from '@/records/media';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';

import { initialGroupOf, titleOf } from './edited';
import type { ComposerParams } from './params';

interface Draft {
  group: GroupRecord | null;
  isChoosingGroup: boolean;
  postIn?: PostTarget; // the profile, unless said otherwise
  privacy?: Audience; // only what the member picked
  topicId: number | null;
  isTopicMissing: boolean;
  isTopicWaived: boolean; // there is none to choose
  schedule: string | null; // long date and time of the app's language
  title: string;
}

/** What of it comes back with a text that was left unsent: without its audience it would go out to everybody. */
export type LeftDraft = {
  title?: string;
  titledOn?: string; // the title that it replaces
  privacy?: Audience;
  postIn?: PostTarget;
  groupId?: string;
  groupName?: string;
  schedule?: string;
  poll?: PollRecord; // until the app ends
  featuredImage?: FeaturedImageRecord;
};

/** Topics belong to the place where a post goes. */
const withoutTopic = { topicId: null, isTopicMissing: false, isTopicWaived: false };

/** A group that the composer begins with: its rights come with the whole record. */
function useWholeGroup(find: (state: RootState) => GroupRecord | null): GroupRecord | null {
  const { getState } = useAppStore();
  const dispatch = useAppDispatch();
  const [initial] = useState(() => find(getState()));
  const known = useAppSelector(state => initial && getGroupsMap(state).get(String(initial.id)));
  const missing = initial && !known ? initial.id : undefined;
  useEffect(() => {
    if (missing) dispatch(socialGroupRequested(missing));
  }, [missing, dispatch]);
  return known ?? initial;
}

/** Everything about a post but its text and attachments. */
export function usePostDraft(params: ComposerParams, left: Partial<LeftDraft> | undefined) {
  const initialGroup = useWholeGroup(state => initialGroupOf(state, params)); // that it was opened for
  const leftGroup = useWholeGroup(() =>
    left?.groupId ? { id: Number(left.groupId), name: left.groupName ?? '' } : null,
  );
  const [initialTitle] = useState(() => titleOf(params.editingActivity));
  const [draft, setDraft] = useState<Draft>(() => {
    const { editingActivity: edited, fx_topic: topic } = params;
    return {
      group: initialGroup ?? leftGroup,
      isChoosingGroup: false,
      postIn: initialGroup ? 'group' : left?.postIn,
      privacy: left?.privacy ?? edited?.privacy,
      topicId: topic?.topic_id ?? null,
      isTopicMissing: false,
      isTopicWaived: false,
      schedule: left?.schedule ?? (edited?.isSchedulePost ? edited.scheduleDate : null),
      title: left?.title ?? initialTitle,
    };
  });
  const changes = useMemo(() => {
    const change = (fields: Partial<Draft>) => setDraft(before => ({ ...before, ...fields }));
    return {
      setGroup: (group: GroupRecord | null = null) =>
        setDraft(before => ({
          ...before,
          group,
          ...(group?.id !== before.group?.id && withoutTopic),
        })),
      askForGroup: () => change({ isChoosingGroup: true }),
      endGroupChoice: () => change({ isChoosingGroup: false }),
      setPostIn: (postIn: PostTarget) =>
        setDraft(({ postIn: last = 'profile', ...before }) => ({
          ...before,
          postIn,
          ...(postIn !== last && withoutTopic),
        })),
      setPrivacy: (privacy: Audience) => change({ privacy }),
      setTopicId: (topicId: number) => change({ topicId, isTopicMissing: false }),
      missTopic: () => change({ isTopicMissing: true }),
      waiveTopic: (isTopicWaived: boolean) =>
        change(isTopicWaived ? { isTopicWaived, isTopicMissing: false } : { isTopicWaived }),
      setSchedule: (schedule: string | null) => change({ schedule }),
      setTitle: (title: string) => change({ title }),
    };
  }, []);
  const isInGroup = params.parent === 'Group' || draft.postIn === 'group';
  const group = [initialGroup, leftGroup].find(whole => whole?.id === draft.group?.id) ?? draft.group;
  const { editingActivity: edited } = params;
  const isRetitled = draft.title !== initialTitle;
  const lasting: LeftDraft = {
    title: isRetitled ? draft.title : undefined,
    titledOn: isRetitled && edited ? initialTitle : undefined,
    privacy: draft.privacy === edited?.privacy ? undefined : draft.privacy, // others may change the rest meanwhile
    postIn: draft.postIn,
    groupId: group ? String(group.id) : undefined,
    groupName: group?.name,
    schedule: draft.schedule === edited?.scheduleDate ? undefined : (draft.schedule ?? undefined),
  };
  return { ...draft, ...changes, group, initialGroup, isInGroup, isRetitled, lasting };
}

export type PostDraft = ReturnType<typeof usePostDraft>;
