type Request = { text: string; size: number; fontFamily?: string; done(height: number): void };

let ask: ((request: Request) => void) | undefined;

/** The root's hidden line (`MeasuringLine`) answers; before it is drawn the height is estimated. */
export const answerMeasurements = (answer: typeof ask) => {
  ask = answer;
};

export const measureLine = (text: string, size: number, fontFamily?: string): Promise<number> =>
  new Promise(done => {
    if (ask) ask({ text, size, fontFamily, done });
    else done(size * 1.2);
  });
