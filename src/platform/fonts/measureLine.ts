export type LineRequest = {
  id: number;
  text: string;
  size: number;
  fontFamily?: string;
  done(height: number): void;
};

let ask: ((request: LineRequest) => void) | undefined;
let lastId = 0;

/** The root's hidden lines (`MeasuringLine`) answer; before they are drawn the height is estimated. */
export const answerMeasurements = (answer: typeof ask) => {
  ask = answer;
};

export const measureLine = (text: string, size: number, fontFamily?: string): Promise<number> =>
  new Promise(done => {
    lastId += 1;
    if (ask) ask({ id: lastId, text, size, fontFamily, done });
    else done(size * 1.2);
  });
