/*
 * Holds the contents of the sample courses as plain data: sections by name, each with its lessons,
 * quizzes and assignments in order. Nothing here has an id, a slug or markup; addItems in the seed
 * adds those and fills in the rules a piece leaves out. The studies in the seed pick items by
 * their place in these lists, so moving a piece changes what counts as done.
 */
import type { AssignmentRules } from './rows';

/**
 * One item of a course. With neither quiz nor assignment it becomes a lesson.
 */
export type Piece = {
  title: string;
  text?: string;
  picture?: string;
  /**
   * Gives the item native blocks in addition to its HTML text.
   */
  isInBlocks?: boolean;
  /**
   * Names a set of questions; the same names are the keys of the questions object in the seed.
   */
  quiz?: 'every' | 'wind' | 'knots';
  /**
   * Percent needed to pass. Left out it becomes 0, and every attempt passes.
   */
  passing?: number;
  retakes?: number;
  /**
   * Only the type is required, the rest comes from usualAssignment in the seed.
   */
  assignment?: Partial<AssignmentRules> & Pick<AssignmentRules, 'type'>;
};

/**
 * Sections keep the order in which they are written, as long as no name is a whole number:
 * JavaScript moves such keys to the front.
 */
export type Outline = Readonly<Record<string, readonly Piece[]>>; // items by section

const lesson = (title: string, text: string, more: Partial<Piece> = {}): Piece => ({ title, text, ...more });

/**
 * Nine items. The seed marks the first two as finished and hands in the third, so progress is 3 of
 * 9, shown as 33%.
 */
export const firstAid: Outline = {
  'Before You Cast Off': [
    lesson(
      'What Is in the Box',
      'Open it, name it, put it back. Whoever sails should find the scissors in the dark.',
      {
        picture: 'first-aid-box',
        isInBlocks: true,
      },
    ),
    lesson(
      'Who Knows What on Board',
      'Ask before you leave the quay: who can swim, who takes medicine, who has done this before?',
    ),
    {
      title: 'Your Own Checklist',
      text: 'Write down what you would check before a trip with four guests. Ten lines are plenty.',
      assignment: { type: 'essay', longest: 600, takesAgain: true, points: 10 },
    },
  ],
  'When Something Happens': [
    lesson(
      'Cold Water',
      'The first minute belongs to breathing, the next ten to getting out, the hour after that to getting warm.',
      {
        picture: 'cold-water',
      },
    ),
    {
      title: 'What Would You Do?',
      text: 'Nine questions, one of each kind. Take your time: nobody is in the water yet.',
      picture: 'rescue-ring',
      quiz: 'every',
      passing: 60,
      retakes: 3,
    },
    lesson(
      'Burns, Cuts and Sprains',
      'Galley, rope and wet steps: the three places where most things happen.',
      { isInBlocks: true },
    ),
  ],
  'Show It': [
    {
      title: 'A Photo of Your Box',
      text: 'Open your first aid box and take a picture from above. A link to one will do, too.',
      assignment: {
        type: 'upload',
        file_type: ['images', 'pdf'],
        takesLinks: true,
        takesAgain: true,
        points: 5,
      },
    },
    {
      title: 'The Plan on the Wall',
      text: 'Draw an emergency plan for your boat and hand it in as a document. You have one try.',
      assignment: { type: 'upload', file_type: ['documents', 'pdf', 'slideshow'], points: 20 },
    },
    lesson('Where to Go from Here', 'The harbour office lends out training dolls. Ask for two.'),
  ],
};

/**
 * The quiz has two gradable questions and a mark of 50, so the single point given in the seed is
 * just enough. A higher mark would leave the course unfinished and take its certificate away.
 */
export const weather: Outline = {
  'Look Up': [
    lesson('Clouds That Mean Business', 'Mare’s tails today, reefed sails tomorrow.', {
      picture: 'mares-tails',
    }),
    lesson('The Barometer in the Office', 'Tap it, note it, come back in three hours.', { isInBlocks: true }),
  ],
  Decide: [
    { title: 'Out or Not?', quiz: 'wind', passing: 50, retakes: 2 },
    {
      title: 'A Week of Notes',
      text: 'Hand in seven days of your own weather notes.',
      assignment: { type: 'essay', longest: 0, points: 10 },
    },
  ],
};

/**
 * The quiz sets no mark and no retakes, so both become 0.
 */
export const knots: Outline = {
  'Three for Every Day': [
    lesson('Bowline', 'The rabbit comes out of its hole, goes around the tree, and back into the hole.', {
      picture: 'bowline',
    }),
    lesson('Cleat Hitch', 'One turn, one eight, one hitch. More is only more to undo.'),
    lesson('Round Turn and Two Half Hitches', 'Holds everything that pulls in one direction.'),
  ],
  'Test Yourself': [{ title: 'Without Looking', quiz: 'knots', text: 'Have a piece of rope at hand.' }],
};

/** The rest has what most evening classes have. */
export const plain = (subject: string): Outline => ({
  Beginning: [
    lesson('Welcome', `What we do in ${subject}, and what you should bring.`, { isInBlocks: true }),
    lesson('Tools and Words', 'Ten things to hold in your hand, and what they are called here.'),
  ],
  Doing: [
    lesson('A First Try', 'It need not be beautiful.'),
    {
      title: 'Show Your Work',
      text: 'A photo or a link, with two sentences about what went wrong.',
      assignment: { type: 'upload', file_type: ['images'], takesLinks: true, takesAgain: true, points: 10 },
    },
  ],
});
