/**
 * @jest-environment ./site/testing/environment.ts
 */

import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { initI18n } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ReplyRecord } from '@/records/forums';
import { createMemberStore } from '@/testing/memberStore';
import { renderStack } from '@/testing/renderStack';

import { topicsLoadRequest } from '../lists/topicActions';
import { getTopicsMap } from '../lists/topicCache';
import { register } from '../register';
import { newReply } from './singleTopicActions';
import { TopicsSingleScreen } from './TopicsSingleScreen';

// Runs before either test, so the forum's setup is in place when they reach for its api or store.
register();
/**
 * Has to be among the topics that the request in open loads; otherwise topic is undefined and the
 * screen goes back at once.
 */
const ropes = 800_001;

// This environment has no player.
jest.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();

/**
 * The topics are loaded first so that the cache can supply the record passed as the route param.
 * The site is returned so that a test can bring in a second member.
 */
async function open(member: string) {
  await initI18n();
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, member);
  await ask(topicsLoadRequest('all', null, true), 'TOPICS_LOADING_SUCCESS');
  const topic = getTopicsMap(store.getState()).get(String(ropes));
  const { container } = renderStack(store, { TopicsSingleScreen }, { topic });
  return { site, topic, container };
}

test("customers' parts of a discussion know all they show, and open what the app's own parts open", async () => {
  const api = getExternalCodeSetup().topicSingleApi;
  // Custom parts are set before the screen opens, so the first render already uses them.
  api.setTopicMetadataComponent(({ topic }) => <Text>{`${topic.documents?.length ?? 0} documents`}</Text>);
  api.setReplyItemHeader(({ reply, formatDateFunc }) => (
    <Text onPress={reply.openActionSheet ?? undefined}>
      {`${reply.author.fullname}, level ${reply.depth}, ${(formatDateFunc as (date: string) => string)(reply.date)}`}
    </Text>
  ));
  await open('tomas');
  expect(await screen.findByText('0 documents')).toBeTruthy();
  fireEvent.click(await screen.findByText(/^Sofia Olsen, level 1, 2 days ago$/));
  // The Split row is offered only with the split permission, so this also shows that the press
  // opened the reply's real menu.
  expect(await screen.findByText('Split')).toBeTruthy();
  // The setup is shared by the tests of this module; left in place, these parts would show up in
  // the next one.
  api.setTopicMetadataComponent(null);
  api.setReplyItemHeader(null);
});

test('a discussion that is open already begins anew at a reply of another page', async () => {
  const { site, topic, container } = await open('maya');
  // Waiting for this reply first gives its absence at the end a meaning.
  expect(await screen.findByText(/^Nylon, every time/)).toBeTruthy();
  // Ben writes through a store of his own, so Maya's store does not know the new reply and has to
  // fetch it.
  const ben = await createMemberStore(site.url, 'ben');
  const written = { topicId: ropes, replyTo: 0, content: 'Thank you all!', subscribe: false };
  const { reply } = await ben.ask(newReply(written), 'NEW_REPLY_SUCCESS');
  const params = { topic, replyId: (reply as ReplyRecord).id };
  // The route is already open, so its params change under a mounted screen instead of a fresh one.
  act(() => container.dispatch(CommonActions.navigate('TopicsSingleScreen', params)));
  expect(await screen.findByText('Thank you all!')).toBeTruthy();
  // The old reply must be gone, which shows that the list was replaced and not merely added to.
  expect(screen.queryByText(/^Nylon, every time/)).toBeNull();
});
