const strength = 1.8; // times the pull of the earth; walking stays below 1.5
const strokes = 3;
const within = 1000; // ms
const rest = 1500; // ms after a shake, so that one isn't taken for two

/** Tells from the phone's movements, in multiples of the earth's pull, when somebody shakes it. */
export function createShakeDetector(onShake: () => void) {
  let hits: number[] = [];
  let lastShake = -Infinity;
  return ({ x, y, z }: { x: number; y: number; z: number }, now: number) => {
    if (Math.hypot(x, y, z) < strength || now - lastShake < rest) return;
    hits = [...hits.filter(time => now - time < within), now];
    if (hits.length < strokes) return;
    hits = [];
    lastShake = now;
    onShake();
  };
}
