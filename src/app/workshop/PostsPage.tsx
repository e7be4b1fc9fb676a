/*
 * Renders the post components with one sample post and draws its comments as a tree. Thread and
 * Comment call each other: a Thread lays out one level, and a Comment draws one entry and then a
 * Thread for its children. Heights flow downwards, as each level measures itself and hands the
 * result on through props. Navigation and post actions are stubs that do nothing.
 */
import { NavigationContainer } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { ActivityContentComment } from '@/kits/posts/components/comments/ActivityContentComment';
import { avatarSize, indentation } from '@/kits/posts/components/comments/sizes';
import { FadingActivityItem } from '@/kits/posts/components/FadingActivityItem';
import { ActivityItem } from '@/kits/posts/components/item/ActivityItem';
import { ShareThoughts } from '@/kits/posts/components/ShareThoughts';
import { type ActivityViewModel, activityToViewModel } from '@/kits/posts/viewModel';
import { useLinking } from '@/navigation/links/useLinking';
import { useTheme } from '@/store/useTheme';

import { Section } from './components/Section';
import { post } from './content/posts';

const nothing = () => undefined;
const navigation = { dispatch: nothing, navigate: nothing, goBack: nothing };

interface ThreadProps {
  comments: readonly ActivityViewModel[];
  /**
   * 0 for comments directly under the post. Each nested Thread gets one more and is indented by
   * indentation plus half the avatar size of the level above.
   */
  depth?: number;
  /**
   * Measured height of the comment that this thread answers, undefined at the top level.
   */
  parentheight?: number;
}

/** As the thread below a post measures and draws them. */
function Thread({ comments, depth = 0, parentheight }: ThreadProps) {
  // 0 on the first render; the layout event brings the real height and renders the comments again.
  const [height, setHeight] = useState(0);
  return (
    <View
      onLayout={event => setHeight(event.nativeEvent.layout.height)}
      style={depth > 0 && { marginStart: indentation + avatarSize(depth - 1) / 2 }}
    >
      {comments.map((comment, at) => (
        <Comment
          key={comment.id}
          comment={comment}
          depth={depth}
          isLast={at === comments.length - 1}
          parentheight={parentheight}
          parentItemsheight={height}
        />
      ))}
    </View>
  );
}

interface CommentProps {
  comment: ActivityViewModel;
  depth: number;
  isLast: boolean;
  parentheight?: number;
  /**
   * Height of the whole Thread around this comment, nested replies included.
   */
  parentItemsheight: number;
}

function Comment({ comment, ...place }: CommentProps) {
  // Measures the comment's own row with its padding of 12, but not the replies below it. An empty
  // children list ends the recursion, as Thread then maps over nothing.
  const [height, setHeight] = useState(0);
  return (
    <View>
      <View onLayout={event => setHeight(event.nativeEvent.layout.height)} style={{ paddingBottom: 12 }}>
        <ActivityContentComment {...place} item={comment} navigation={navigation} />
      </View>
      <Thread comments={comment.children} depth={place.depth + 1} parentheight={height} />
    </View>
  );
}

export default function PostsPage() {
  const { attemptDeepLink, onShouldStartLoadWithRequest } = useLinking(navigation);
  // The empty dependency list keeps one view model across renders, so a new render doesn't convert
  // the post again.
  const item = useMemo(() => {
    const actions = { activityReplyRequest: nothing, activityUpdateRequest: nothing };
    return activityToViewModel({ config: { language: 'en' }, t, actions, toUserBasedOnSettings: nothing })(
      post,
    );
  }, []);
  const { global, colors } = useTheme();
  return (
    <>
      <Section title="Invitation to post">
        <NavigationContainer>
          <ShareThoughts canPostImage headerAction={() => undefined} />
        </NavigationContainer>
      </Section>
      <Section title="Post">
        <ActivityItem
          item={item}
          navigation={navigation}
          attemptDeepLink={attemptDeepLink}
          onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
        />
      </Section>
      <Section title="Comments">
        <Thread comments={item.children} />
      </Section>
      <Section title="Posts on their way">
        <FadingActivityItem global={global} colors={colors} count={2} />
      </Section>
    </>
  );
}
