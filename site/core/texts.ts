/*
 * Makes up texts for the site from fixed lists of words and sentences. `sentence` fills the gaps
 * of one pattern, and `post`, `comment` and `textOf` build on it. Most take their random stream
 * from the caller, while `textOf` starts its own from a name. Each choice takes the next number of
 * the stream, so one more draw, or a list of another length, can change all the texts that follow.
 */
import { between, pick, randomOf } from './random';

/**
 * The keys are the names between braces in the sentences, in lower case. A name without a list
 * here makes `pick` throw.
 */
const words: Record<string, readonly string[]> = {
  place: [
    'the old pier',
    'the boat shed',
    'the school yard',
    'Quay Street',
    'the fish market',
    'the lighthouse',
    'the community garden',
    'the harbour office',
    'the church hall',
    'the north slipway',
    'the bakery',
    'the ferry stop',
  ],
  thing: [
    'a green rucksack',
    'a set of oars',
    'a ladder',
    'two folding tables',
    'a child’s bike',
    'the spare key',
    'a box of seedlings',
    'an old outboard motor',
    'a stack of song books',
    'a wheelbarrow',
    'the big coffee pot',
    'a tin of blue paint',
  ],
  person: [
    'my neighbour',
    'the choir',
    'the Tuesday group',
    'our youngest',
    'the harbour master',
    'the evening class',
    'the gardeners',
    'Ines',
    'Tomás',
    'the rowing crew',
  ],
  time: [
    'on Saturday morning',
    'tomorrow at seven',
    'after the tide turns',
    'next Wednesday',
    'before the rain comes',
    'this evening',
    'by the end of the month',
    'during the holidays',
    'at half past five',
  ],
  work: [
    'repaint the benches',
    'mend the nets',
    'clear the drains',
    'plant the last beans',
    'tune the piano',
    'sand the hull',
    'sort the library shelf',
    'hang the lanterns',
    'carry the floats up',
    'bake for the market',
  ],
  mood: [
    'lovely',
    'a bit chaotic',
    'quieter than last year',
    'worth every minute',
    'colder than it looked',
    'just what we needed',
    'louder than expected',
    'simply perfect',
  ],
};

const sentences: readonly string[] = [
  'Has anybody seen {thing} near {place}?',
  'We meet at {place} {time} to {work}.',
  'Thanks to {person} we could {work} in a single afternoon.',
  'The morning at {place} was {mood}.',
  'I have {thing} to give away, first come, first served.',
  '{Person} asked whether we could {work} {time}.',
  'If you can spare an hour {time}, come along and help us {work}.',
  'There will be soup and bread for everybody who helps.',
  'The path behind {place} is closed {time}, please go round by the quay.',
  'Photos will follow as soon as I find the cable.',
  'It took longer than planned, but now we can finally {work}.',
  'Bring gloves if you have some, and tell {person} about it.',
  'Does someone know who looks after {place} these days?',
  'Last night’s storm moved {thing} all the way to {place}.',
  'No experience needed, {person} will show you how.',
  'I left a note at {place} with the details.',
  'The sunset over {place} was {mood} again.',
  'What a day: first {thing}, then {person}, then the rain.',
];

export function sentence(random: () => number): string {
  return pick(random, sentences).replace(/\{(\w+)\}/g, (_, name: string) => {
    // {Person} finds its words under "person", and its capital is passed on: "the choir" becomes
    // "The choir".
    const word = pick(random, words[name.toLowerCase()] ?? []);
    return name === name.toLowerCase() ? word : word.charAt(0).toUpperCase() + word.slice(1);
  });
}

/** Lengths as people write them: mostly two or three sentences, one text in fifty over 300 words. */
export function post(random: () => number): string {
  // Squaring favours short texts: a draw of 0.5 gives 1 + floor(1.5) = 2 sentences and 0.95 gives
  // 1 + floor(5.4) = 6, the most in this branch.
  const length = random() < 0.02 ? between(random, 30, 40) : 1 + Math.floor(random() ** 2 * 6);
  const written = Array.from({ length }, () => sentence(random));
  // Texts have at most 6 sentences or at least 30, so 12 only tells the two kinds apart.
  if (length < 12) return written.join(' ');
  const paragraphs: string[] = [];
  // `splice` takes the sentences out of the list, which ends the loop: 32 make six paragraphs of
  // five and one of two.
  while (written.length > 0) paragraphs.push(written.splice(0, 5).join(' '));
  return paragraphs.join('\n\n');
}

const replies: readonly string[] = [
  'Count me in!',
  'Lovely, thank you.',
  'I can bring the cups.',
  'Sorry, I’m away that day.',
  'Great idea 👏',
  'Is there still room for two more?',
  'Same here.',
  'See you there!',
  'Let me ask at home first.',
  '❤️',
];

export const comment = (random: () => number): string =>
  random() < 0.4 ? pick(random, replies) : sentence(random);

/** So many words of ordinary text; the same name gives the same. */
export function textOf(name: string, count: number): string {
  const random = randomOf(`text ${name}`);
  const found: string[] = [];
  // Whole sentences are added, so there may be more words than asked for; the slice below cuts to
  // the exact count.
  while (found.length < count) found.push(...sentence(random).split(' '));
  // The cut can fall inside a sentence, so any punctuation at the end is replaced by one full
  // stop: "first {thing}," would end as "first {thing}.". A count of 0 gives a full stop alone.
  return found
    .slice(0, count)
    .join(' ')
    .replace(/[,.?!:]*$/, '.');
}
