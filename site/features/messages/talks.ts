/*
 * Holds the words of the sample conversations as plain data. Each talk is an array of author and
 * text pairs, and the place in the array gives the order, so moving a line changes who answers
 * whom. The authors come from `members` by name, or stand as bare numbers in `old`. `longText` is
 * a single text without an author.
 */
import { members } from '../members/names';

const { tomas, maya, ben, layla, lea, greta, kurt, yuki } = members;

/** Who says what, oldest first. */
export type Line = readonly [author: number, text: string];

/**
 * The longest talk here, with 25 lines. The last three come from the same author, so code that
 * reads a talk can't expect the two sides to take turns.
 */
export const withBen: readonly Line[] = [
  [ben, 'Hi Maya! The new planks for the Marigold are here.'],
  [maya, 'Finally! Larch or pine?'],
  [ben, 'Larch. Smells wonderful, the whole shed is full of it.'],
  [maya, 'Then I know where I’ll spend my lunch breaks.'],
  [ben, 'Bring a scraper. The old paint is coming off on the port side.'],
  [maya, 'Will do. Is there still coffee in the shed?'],
  [ben, 'There is a tin with “Coffee” on it. What’s inside is another question.'],
  [maya, 'I’ll bring coffee.'],
  [ben, 'You are the best member this crew has ever had.'],
  [maya, 'You say that to everybody who brings coffee.'],
  [ben, 'True.'],
  [maya, 'Did Tomás say when the slipway is free?'],
  [ben, 'From Thursday on. The ferry people need it until Wednesday evening.'],
  [maya, 'Good, then we have three days before the regatta.'],
  [ben, 'Two. The varnish needs a day by itself.'],
  [maya, 'Right, I always forget the varnish.'],
  [ben, 'The varnish never forgets you. How is your jacket?'],
  [maya, 'Still shiny.'],
  [ben, '😂'],
  [maya, 'I asked the Tuesday group, four of them will help with the sanding.'],
  [ben, 'Four! Then I need more sandpaper.'],
  [maya, 'And more biscuits.'],
  [ben, 'I’ll see what the bakery can do.'],
  [ben, 'They gave me a whole tray from yesterday.'],
  [ben, 'Are you coming to the shed tonight? The first plank is in place.'],
];

/**
 * Four authors share this talk, and two of them speak just once. Whoever turns it into a thread
 * needs all four as members, not only the first two who speak.
 */
export const market: readonly Line[] = [
  [lea, 'Hello you three! Who can help at the market stall on Saturday?'],
  [greta, 'I’m in. I have 40 jars of plum jam that want a new home.'],
  [maya, 'Me too, but only until noon.'],
  [ben, 'I can carry the tables down in the morning.'],
  [lea, 'Perfect. We meet at half past seven at the fish market.'],
  [greta, 'Half past seven?! That is still night.'],
  [lea, 'There will be coffee.'],
  [greta, 'Then it is morning.'],
  [lea, 'I’ve drawn a little plan of who stands where. See you on Saturday!'],
];

/**
 * Another talk of four, opened by `tomas`, who also has the last word.
 */
export const ofHarbour: readonly Line[] = [
  [tomas, 'Welcome everybody! This is where we plan the harbour day.'],
  [greta, 'Count me in for the lanterns.'],
  [maya, 'I can ask the choir for two songs at sunset.'],
  [tomas, 'That would be lovely. The stage is free from seven on.'],
  [kurt, 'Please keep the quay clear for the ferry.'],
  [tomas, 'Of course. The harbour master has the final plan by Friday.'],
];

/**
 * Asked once, answered twice: the second and third lines have the same author.
 */
export const withTomas: readonly Line[] = [
  [maya, 'Hi Tomás, could you have a look at the discussion about the mooring rope? It gets a little loud.'],
  [tomas, 'Thanks for telling me. I’ll read it after lunch.'],
  [tomas, 'Done! I moved two replies and asked everybody to take a breath.'],
];

/**
 * Arabic and English meet here. The last line mixes both directions of writing and an emoji in one
 * string, so an editor may show its parts in another order than they are stored.
 */
export const withLayla: readonly Line[] = [
  [layla, 'مرحبا مايا، هل ستأتين إلى تدريب الجوقة يوم الأربعاء؟'],
  [maya, 'Yes! Shall I bring the new song books?'],
  [layla, 'نعم من فضلك 🎶 Wednesday at seven, in the church hall.'],
];

/**
 * The last line belongs to `maya`, as in `withYuki`, while `withKurt` and `withLayla` end with the
 * other side.
 */
export const withGreta: readonly Line[] = [
  [greta, 'Your tomatoes look so much better than mine.'],
  [maya, 'It’s all Ben’s old fishing nets. The snails hate them.'],
  [greta, 'Do you think he has some left?'],
  [maya, 'He has a whole shed of them 😄 Just ask.'],
];

/**
 * Short and unanswered: the last line is from `kurt`, after the reply of `maya`.
 */
export const withKurt: readonly Line[] = [
  [kurt, 'Your bike is in front of my gate again.'],
  [maya, 'Sorry, I’ll move it.'],
  [kurt, 'It is still there.'],
];

/**
 * The first text changes from Japanese to English in the middle of the string.
 */
export const withYuki: readonly Line[] = [
  [yuki, 'はじめまして! I saw your herb garden last Sunday. It’s beautiful.'],
  [maya, 'Thank you! Come by any time, I have mint to give away.'],
];

/**
 * Three short talks, one array for each, so this is one level deeper than the other constants: go
 * through the talks first, then through their lines. `maya` takes part in all three; the others,
 * 48, 49 and 50, are written as ids because `Line` asks just for a number.
 */
export const old: readonly (readonly Line[])[] = [
  [
    [48, 'Is the wheelbarrow free on Sunday?'],
    [maya, 'It’s all yours. The key is under the blue pot.'],
    [48, 'Thank you, I’ve brought it back.'],
  ],
  [
    [maya, 'Hi! Is the piano still for sale?'],
    [49, 'Sorry, it has found a new home last week.'],
  ],
  [
    [50, 'The evening class moves to room 4.'],
    [maya, 'Thanks, see you there!'],
  ],
];

/**
 * Line breaks and blank lines inside the backticks belong to the text. Indenting the paragraphs to
 * match the code would put those spaces into the message.
 */
export const longText = `Here are my notes from the meeting, as promised.

We will repaint the benches along the quay in the second week of the month. The paint is paid for, brushes are in the boat shed, and Ines has a list of who helps when. If it rains we start a week later.

The lighthouse opens on Sundays from two to five. We still look for somebody who likes stairs and stories.

And please: the gate to the garden has to be closed at night, the deer have found out about the lettuce.`;
