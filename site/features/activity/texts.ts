/*
 * Holds the texts of the named posts and builds the one long article. The seeding of posts looks
 * up shownPosts by name, uses longText for the post called long, and falls back to an empty text
 * for a name without an entry. The record is partial: a misspelled name fails to compile, but a
 * forgotten one does not. Bodies are a mix of plain text and HTML and are stored exactly as
 * written here, since seeding doesn't pass them through the cleaning that posts sent by members
 * get. Special characters therefore have to be written the way a site would store them.
 */
import type { PostName } from './names';

/** Bodies of the named posts, as their authors typed them. */
export const shownPosts: Partial<Record<PostName, string>> = {
  short: 'Anyone else smelling fresh varnish all the way up Quay Street?',
  emojiOnly: '🌻🐝☀️',
  photos1: 'Could not sleep, so I went to see the sun come up. Worth it.',
  pollOpen:
    'Kitchen crew, it is decision time for Friday. The pot holds forty portions, and whoever votes also peels.',
  mention:
    'Thanks to @ben for the lift back from the island, and to @old.captain for leaving the lamp on all those years. I still miss your stories.',
  pinned:
    '<p>The regatta is only two weeks away, and we still need hands:</p><ul><li><strong>Saturday, 8:00</strong>: tents and benches on the north slipway</li><li><strong>Saturday, 14:00</strong>: someone with a loud voice for the start</li><li><strong>Sunday, 17:00</strong>: clearing up, with cake</li></ul><p>Write below what you can take on. Thank you, all of you!</p>',
  comments25:
    'We are sorting the net store this weekend. What should we keep, what can go? I have counted eleven broken oars, a ship’s bell and something that may once have been a bicycle.',
  photos4:
    'A walk through the community garden tonight. The beans have passed the fence, and the roses are early this year.',
  videos1: 'Twenty knots and a following sea. Turn your phone sideways for this one.',
  group:
    'Reminder for everybody in the group: the ferry runs every half hour this weekend, also late at night.',
  linkPreview: 'Finally somebody explains the tides so that even I get it.',
  discussion:
    'The old polyester one has had its day after eleven winters. Nylon stretches nicely, but does it last in the sun?',
  photos7: 'All seven lanterns are finished! Come and see them before they leave for the parade.',
  reactions25:
    "I passed my skipper\\'s exam this morning! Thank you for every evening of knots, charts and patience.", // as the website's form keeps it
  document: 'The tide table for the summer is ready. Print it, fold it, lose it, ask me for another one.',
  arabic:
    'مساء الخير يا جيران! ستغني الجوقة يوم الأربعاء في الساعة السابعة في قاعة الكنيسة. الجميع مدعوون، ولا تنسوا إحضار أكوابكم.',
  friendsOnly:
    'Only for you lot: there is soup left over at my place, and I am not going to eat all of it by myself.',
  blogPost:
    '<p>After two years of scaffolding the stairs are safe, the lamp turns and the view is as good as ever.</p>',
  gif: 'Me, after one single hour of weeding.',
  photos2: 'Before and after. Three weeks, two people, one very patient dog.',
  deepComments:
    'Look what turned up while we were cleaning: a ship’s bell from 1902, with a name that nobody can read any more.',
  topic:
    'I have far too many tomato seedlings. Old variety, tastes of summer, needs a warm wall. Come by after six.',
  pollMany: 'The language class starts again in autumn. Choose every evening that works for you, or add one.',
  joined: '',
  mixed: 'Launch day! She floats, she steers, and only one of us fell in (sorry, @maya).',
  edited: 'The garden meeting is on Thursday at six, not on Wednesday. Sorry for the confusion.',
  embed: 'This is the harbour film from the school project. Watch until the end, there is a seal.',
  privateGroup:
    'The key to the shed is back in its old place. You know where. Please sweep before you leave.',
  documents6: 'Everything for new members in one place, from the house rules to the bells.',
  videos5: 'Five short clips from the crossing last week, in the order in which we got seasick.',
  mixedScript: 'البروفة القادمة مع Tomás و Léa في Boat Shed عند الساعة 19:30، والعنوان هو Quay Street 4.',
  avatarChanged: '',
  commentKinds: 'How does your garden look today? Photos, films and excuses are all welcome.',
  pollTen:
    'The new ferry still has no name. Ten proposals made it through the first round, one of them against my advice.',
  closed:
    'The slipway stays closed until Monday. All questions have been answered, so I am turning off the comments here.',
  photoWide: 'The whole bay in a single picture.',
  table:
    '<p>Ferry times for the holidays:</p><table><tbody><tr><th>Line</th><th>Monday to Thursday</th><th>Friday</th><th>Saturday</th><th>Sunday and holidays</th><th>Bicycles</th><th>Last boat</th></tr><tr><td>Island</td><td>every 30 minutes</td><td>every 20 minutes</td><td>every 20 minutes</td><td>every hour</td><td>up to twelve</td><td>23:40</td></tr><tr><td>Lighthouse</td><td>every hour</td><td>every hour</td><td>every 30 minutes</td><td>every 30 minutes</td><td>none</td><td>19:00</td></tr></tbody></table>',
  onlyMe: 'Note to myself: return the ladder, water the plants of number nine, call Grandma.',
  blogNoPicture:
    '<p>Forty-one neighbours came, the budget was agreed, and the slipway will be repaired before the regatta.</p>',
  reply: 'Oil, every time. Varnish is for people who like to start all over again.',
  suspendedAuthor: 'Selling three outboard motors, hardly used, no questions please.',
  deletedAuthor:
    'It was a good time with you. I am moving inland and will miss the gulls, even the one that took my sandwich.',
  courseDone: 'Seven knots, seven evenings, and only one of them ended up around my own wrist.',
  pollClosed: 'The paint is ordered, so this is settled. Thank you for voting!',
  photoMissing: 'Fog. You will have to imagine the boats.',
  script:
    '<p>The water level at the pier, fresh from the gauge:</p><p id="gauge">…</p><script>document.getElementById("gauge").textContent = "2.41 m and rising";</script>',
  reported: 'Earn money from home with this ONE simple trick the harbour office does not want you to know!!!',
  scheduled1: 'Good morning! The bakery boat comes today, and the first ten get a cinnamon bun.',
  scheduled2: 'Tonight: film evening in the boat shed. Bring a cushion.',
  scheduled3: 'Last call for the regatta list. We close it at noon.',
};

/**
 * The article takes these by position: the first three come before the bulleted list, the next two
 * before the quote, and the remainder before the numbered list. A paragraph inserted near the top
 * pushes a later one across those borders, while one added at the end simply lengthens the last
 * part. Each goes between paragraph tags without escaping, so an ampersand or angle bracket in a
 * text would be read as HTML.
 */
const paragraphs = [
  'When I moved here eleven years ago, the harbour was a place where people parked. The boats were on land, the shed had no roof, and the only sound after six was the wind in the empty flagpoles. I remember thinking that somebody ought to do something about it, and that this somebody would surely not be me.',
  'Then Tomás knocked on my door with a paintbrush in each hand. He said he had two, so one of them must be mine. We painted one bench that afternoon, badly, and the next day there was a woman with a thermos sitting on it. That was Greta. She had opinions about the colour.',
  'A year later we were nineteen. We had a key, a kettle and a list on the wall where everybody could write what was broken. The list was long, and it was the best thing we ever made: nobody had to ask whether they were needed.',
  'The roof took two winters. The choir began by accident, because hammering in time is easier than hammering out of time. The garden began because the soil from the drains had to go somewhere. The evening classes began because Ben could not bear to see one more granny knot on a mooring line.',
  'People ask me how you run such a thing. I don’t think that you run it. You keep the door open, you put the kettle on, and you say thank you often. When two people quarrel, you give them something heavy to carry together. It works surprisingly well.',
  'There were bad years too. The storm took the pontoon, and the spring after it we had no money and no permission. We sat in the church hall with our coats on and voted whether to stop. One hand went up, and it belonged to somebody who had only wanted to ask where the toilet was.',
  'I am writing this down because yesterday a boy asked me who the harbour belongs to. I told him to look at the list on the wall. He read it, took the pencil, and wrote his name next to "oil the hinges of the small gate".',
  'So that is the answer, as far as I can tell. It belongs to those who write their name on the list. Come by on Saturday. There is always a hinge.',
];

/** Some 4,000 characters with headings, lists, bold words and a quote inside a quote. */
export const longText = [
  `<p><strong>Eleven years of Harbour Commons</strong></p>`,
  ...paragraphs.slice(0, 3).map(text => `<p>${text}</p>`),
  `<ul><li>2015: one bench</li><li>2016: a key, a kettle, a list</li><li>2018: a roof, at last<ul><li>first half: Tomás</li><li>second half: everybody else</li></ul></li></ul>`,
  ...paragraphs.slice(3, 5).map(text => `<p>${text}</p>`),
  `<blockquote><p>Greta told me later:</p><blockquote><p>“The colour was wrong, but the bench was right.”</p></blockquote></blockquote>`,
  ...paragraphs.slice(5).map(text => `<p>${text}</p>`),
  `<ol><li>Keep the door open.</li><li>Put the kettle on.</li><li>Say thank you <em>often</em>.</li></ol>`,
].join('');
