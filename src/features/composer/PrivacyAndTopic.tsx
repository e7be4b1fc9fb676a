import { type ReactNode, type RefObject, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { shortContent } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { PostTarget, Privacy } from '@/kits/composer/target/ActivityPrivacySelect';
import type { TextHandle } from '@/kits/composer/types';
import { getPrivacyIcon } from '@/kits/posts/components/header/privacyIcons';
import { PrivacyOptions, usePrivacyName } from '@/kits/posts/components/header/PrivacyOptions';
import { type TopicOption, TopicOptions } from '@/kits/posts/topics/TopicOptions';
import { Animated, Easing, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { keyboard } from '@/platform/keyboard';
import type { GroupRecord } from '@/records/groups';
import { useTheme } from '@/store/useTheme';
import { ChipArrow } from '@/ui/filters/ActiveSubFilter';
import { FilterLink } from '@/ui/filters/FilterLink';
import { Label } from '@/ui/filters/Label';
import { type GlyphRecord, Icon } from '@/ui/icons/Icon';

interface Props {
  initialPrivacy: Privacy;
  mayEditPrivacy: boolean;
  onSelectPrivacy(value: string): void;
  initialPostIn?: PostTarget;
  initialGroup?: GroupRecord | null;
  initialTopic?: Partial<TopicOption>;
  setTopicId(id: number): void;
  showTopic: boolean;
  showGroupTopic: boolean;
  textInputRef: RefObject<TextHandle | null>;
  setDisabledTopicError(areUnusable: boolean): void;
  groupSelect: ReactNode;
}

const topicIcon = { fontIconName: 'grid-large', weight: 400 };
const keyboardTime = 100; // ms until the keyboard is out of the way

const Chip = ({ icon, label, onPress }: { icon?: GlyphRecord; label: string; onPress(): void }) => {
  const { colors } = useTheme();
  return (
    <FilterLink aria-haspopup="dialog" onPress={onPress}>
      {icon ? <Icon icon={icon} size={18} tintColor={colors.textIconColor} styles={styles.icon} /> : null}
      <Label>{label}</Label>
      <ChipArrow />
    </FilterLink>
  );
};

/** Under the author's name: who may see the post, or its group, and what it is about. */
export function PrivacyAndTopic(props: Props) {
  const { initialPostIn = 'profile', textInputRef, setTopicId, onSelectPrivacy } = props;
  const [privacy, setPrivacy] = useState(props.initialPrivacy);
  const privacyName = usePrivacyName(privacy);
  const [isPrivacyOpen, setPrivacyOpen] = useState(false);
  const [isTopicOpen, setTopicOpen] = useState(false);
  const isProfile = initialPostIn === 'profile';
  const place = isProfile ? 'profile' : `group ${props.initialGroup?.id}`;
  const [chosen, setChosen] = useState({ place, topic: props.initialTopic });
  if (chosen.place !== place) setChosen({ place, topic: undefined });
  const { topic } = chosen;

  const shown = useSharedValue(0);
  useEffect(() => {
    shown.set(withTiming(1, { duration: 400, easing: Easing.out(Easing.quad) }));
  }, [shown]);
  const fading = useAnimatedStyle(() => ({ opacity: shown.get() }));

  const toggleTopics = (isWanted: boolean) => {
    textInputRef.current?.blur?.();
    keyboard.dismiss();
    setTimeout(() => setTopicOpen(isWanted), keyboardTime);
  };
  return (
    <Animated.View style={[styles.row, fading]}>
      {isProfile ? null : props.groupSelect}
      {isProfile && props.mayEditPrivacy ? (
        <Chip icon={getPrivacyIcon(privacy.value)} label={privacyName} onPress={() => setPrivacyOpen(true)} />
      ) : null}
      {(isProfile ? props.showTopic : props.showGroupTopic) ? (
        <Chip
          icon={topicIcon}
          label={topic?.name ? shortContent(topic.name, 10) : t('activities:topic')}
          onPress={() => toggleTopics(true)}
        />
      ) : null}
      <PrivacyOptions
        visible={isPrivacyOpen}
        selectedPrivacy={privacy.value}
        onRequestClose={() => setPrivacyOpen(false)}
        onPrivacySelect={choice => {
          setPrivacyOpen(false);
          setPrivacy(choice);
          onSelectPrivacy(choice.value);
        }}
      />
      <TopicOptions
        key={place}
        visible={isTopicOpen}
        onRequestClose={() => toggleTopics(false)}
        selectedTopic={topic?.topic_id ?? ''}
        profileType={initialPostIn}
        group={props.initialGroup}
        setDisabledTopicError={props.setDisabledTopicError}
        onTopicSelect={choice => {
          setChosen({ place, topic: choice });
          setTopicId(choice.topic_id);
        }}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 6, marginTop: 6 },
  icon: { marginEnd: 5 },
});
