/*
 * Says who wrote each named post and what it carries beside its text. Both tables are keyed by
 * PostName, so a misspelt name doesn't compile. The entries in details are functions, because
 * links need the addresses of a running site and attachments need the row they belong to. Each
 * returns only the fields in which its post is special, and the rules and presenters for activity
 * then act on those fields.
 */
import type { Site } from '../../core/types';
import { posts as articles } from '../blog/names';
import { discussions } from '../forums/names';
import { groups } from '../groups/names';
import { firstGenerated, members } from '../members/names';
import { clips, gif, papers, photos, poll } from './attachments';
import { type PostName, topics } from './names';
import type { ActivityRow } from './rows';

const { admin, tomas, maya, ben, sven, layla, lea, greta, omar, yuki, deleted } = members;

/**
 * The result is partial: it holds fields to lay over a row, not a row of its own.
 */
type Make = (site: Site, row: ActivityRow) => Partial<ActivityRow>;

/**
 * Being partial, this table compiles even if a post name is left out, so a new name in names.ts
 * doesn't force an entry here.
 */
export const authors: Partial<Record<PostName, number>> = {
  short: ben,
  emojiOnly: greta,
  photos1: layla,
  pollOpen: tomas,
  mention: lea,
  pinned: admin,
  comments25: ben,
  photos4: greta,
  long: admin,
  videos1: omar,
  group: lea,
  linkPreview: yuki,
  discussion: ben,
  photos7: layla,
  reactions25: maya,
  document: tomas,
  arabic: layla,
  friendsOnly: ben,
  blogPost: admin,
  gif: omar,
  photos2: omar,
  deepComments: lea,
  siteLinks: tomas,
  topic: greta,
  pollMany: lea,
  joined: firstGenerated,
  mixed: ben,
  edited: maya,
  embed: omar,
  privateGroup: ben,
  documents6: admin,
  videos5: tomas,
  mixedScript: layla,
  avatarChanged: yuki,
  commentKinds: greta,
  pollTen: admin,
  closed: tomas,
  photoWide: omar,
  table: admin,
  onlyMe: maya,
  blogNoPicture: tomas,
  reply: greta,
  suspendedAuthor: sven,
  deletedAuthor: deleted,
  courseDone: lea,
  pollClosed: tomas,
  photoMissing: greta,
  script: admin,
  reported: omar,
  scheduled1: ben,
  scheduled2: ben,
  scheduled3: ben,
};

/** What a post has beside its text; pictures and polls need its id. */
export const details: Partial<Record<PostName, Make>> = {
  // feed lifts it to the top only in the plain list of its own group; in a search or a topic it
  // keeps its place by date. The title is searched along with the text.
  pinned: () => ({ isPinned: true, title: 'Regatta weekend: who does what' }),
  photos1: (site, row) => ({ media: photos(site, row, ['sunrise-from-the-pier']) }),
  photos2: (site, row) => ({ media: photos(site, row, ['oak-planks', 'the-new-hull']) }),
  photos4: (site, row) => ({
    media: photos(site, row, ['bean-poles', 'first-roses', 'the-pond', 'evening-beds']),
  }),
  photos7: (site, row) => ({
    media: photos(site, row, [
      'lantern-1',
      'lantern-2',
      'lantern-3',
      'lantern-4',
      'lantern-5',
      'lantern-6',
      'lantern-7',
    ]),
  }),
  photoWide: (site, row) => ({ media: photos(site, row, ['wide']) }),
  photoMissing: (site, row) => ({ media: photos(site, row, ['bad/missing.png']) }),
  videos1: (site, row) => ({ videos: clips(site, row, ['waves.mp4']) }),
  // Five entries from three different files: voyage.mp4 and waves.mp4 come twice, so a file name
  // doesn't identify a clip within this post.
  videos5: (site, row) => ({
    videos: clips(site, row, ['voyage.mp4', 'waves.mp4', 'waves.mov', 'voyage.mp4', 'waves.mp4']),
  }),
  // Photos and videos stay in separate fields, and attachments sends them out as separate lists,
  // so no order between the two kinds is kept.
  mixed: (site, row) => ({
    media: photos(site, row, ['launch-day', 'the-crew']),
    videos: clips(site, row, ['waves.mp4']),
  }),
  // Unlike photos and clips, this needs no row: the field holds the addresses themselves, not ids
  // to look up.
  gif: site => ({ gif: gif(site, 'balloon') }),
  document: (site, row) => ({ documents: papers(site, row, ['Tide table summer.pdf']) }),
  documents6: (site, row) => ({
    documents: papers(site, row, [
      'House rules.pdf',
      'Key list.xlsx',
      'Song texts.docx',
      'Members 2026.csv',
      'Notes.txt',
      'Peal of bells.mp3',
    ]),
  }),
  // The votes run parallel to the options, 7, 11 and 4 here, which makes 22. A new option needs
  // its number in the same place.
  pollOpen: (site, row) => ({
    poll: poll(
      site,
      row,
      {
        question: 'What shall we cook on Friday?',
        options: ['Fish soup', 'Potato pancakes', 'Mushroom stew'],
        votes: [7, 11, 4],
        days: 3,
      },
      20,
    ),
  }),
  // The days are negative here and positive in the other polls.
  pollClosed: (site, row) => ({
    poll: poll(
      site,
      row,
      {
        question: 'Which colour for the benches?',
        options: ['Harbour blue', 'Signal red'],
        votes: [19, 8],
        days: -2,
      },
      16,
    ),
  }),
  // The only poll with isMultiple and isOpen set.
  pollMany: (site, row) => ({
    poll: poll(
      site,
      row,
      {
        question: 'Which evenings suit you for the language class?',
        options: ['Monday', 'Tuesday', 'Thursday'],
        votes: [5, 9, 6],
        days: 6,
        isMultiple: true,
        isOpen: true,
      },
      30,
    ),
  }),
  // Two of the ten options have no votes at all and one has 25 of the 55, so this covers both ends
  // of the scale.
  pollTen: (site, row) => ({
    poll: poll(
      site,
      row,
      {
        question: 'What should the new ferry be called?',
        options: [
          'Gull',
          'Windward',
          'Old Anna',
          'Saltbox',
          'Marigold',
          'Second Wind',
          'Little Tern',
          'Quayside Queen',
          'North Star',
          'Ferry McFerry',
        ],
        votes: [3, 25, 6, 0, 4, 2, 1, 0, 5, 9],
        days: 5,
      },
      16,
    ),
  }),
  // With isEmbed false, previewHtml builds a card from these fields and takes the host name to
  // show from the url.
  linkPreview: site => ({
    preview: {
      url: `${site.outsideUrl}/page/tides`,
      title: 'How tides work, in five drawings',
      description: 'The moon pulls, the earth turns, and twice a day the harbour is somewhere else.',
      image: `${site.outsideUrl}/picture/tides.png`,
      isEmbed: false,
    },
  }),
  // The text is written here because its links contain the site's address. They are inline markup,
  // so rendered leaves them as they stand and still wraps the text in a paragraph.
  siteLinks: site => ({
    text: `Three things worth a look: the private corner of <a href="${site.url}/groups/boat-shed/">the boat shed</a>, our evening course <a href="${site.url}/courses/seven-knots/">Seven Knots for Every Boat</a>, and the old <a href="${site.url}/news/winter-programme/">winter programme</a>, which somebody seems to have taken down.`,
    preview: {
      url: `${site.outsideUrl}/page/plain`,
      title: 'A page without a picture',
      description: 'Only words here.',
      image: '',
      isEmbed: false,
    },
  }),
  // With isEmbed true, previewHtml uses nothing but the url. It fits the first pattern in html.ts,
  // which takes 'harbour0001' as the id for the frame.
  embed: () => ({
    preview: {
      url: 'https://www.youtube.com/watch?v=harbour0001',
      title: '',
      description: '',
      image: '',
      isEmbed: true,
    },
  }),
  // Who may see the post depends on the group, not on the component; the component is sent out
  // with the record.
  group: () => ({ group: groups.harbour, component: 'groups' }),
  privateGroup: () => ({ group: groups.boatShed, component: 'groups' }),
  friendsOnly: () => ({ privacy: 'friends' }),
  // Even staff don't see this one in the feed: maySee lets the author through first and then turns
  // everybody else away.
  onlyMe: () => ({ privacy: 'onlyme' }),
  edited: () => ({ isEdited: true }),
  // mayComment refuses a closed post to everybody, staff included.
  closed: () => ({ isClosed: true }),
  topic: () => ({ topic: topics.gardening }),
  short: () => ({ topic: topics.questions }),
  // The item is the id of a blog post, from which told takes the link and the picture. As the type
  // isn't one that members write, mayEdit says no to everybody.
  blogPost: () => ({
    type: 'new_blog_post',
    component: 'blogs',
    action: 'wrote a new post',
    item: articles.withPicture,
  }),
  blogNoPicture: () => ({
    type: 'new_blog_post',
    component: 'blogs',
    action: 'wrote a new post',
    item: articles.withoutPicture,
  }),
  // The prefix 'bbp_' makes isDiscussion true. The record then shows the discussion's title above
  // the text, links to the discussion and takes no comments.
  discussion: () => ({
    type: 'bbp_topic_create',
    component: 'groups',
    action: 'started the discussion <b>Which rope for the new mooring?</b>',
    item: discussions.replies50,
  }),
  reply: () => ({
    type: 'bbp_reply_create',
    action: 'replied to the discussion <b>Varnish or oil for the rowing boats</b>',
    item: discussions.varnish,
  }),
  // The action stands in the headline in place of 'posted an update'.
  joined: () => ({ type: 'new_member', action: 'became a registered member' }),
  avatarChanged: () => ({ type: 'new_avatar', action: 'changed their profile photo' }),
  courseDone: () => ({
    type: 'completed_course',
    action: 'completed the course <b>Seven Knots for Every Boat</b>',
  }),
};
