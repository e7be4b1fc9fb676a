import { Observable } from 'rxjs';

import { motion } from '@/platform/motion';

/** Ends, without a value, as soon as no transition runs: the first screen is one until it shows. */
export const atRest = new Observable<never>(out => motion.afterInteractions(() => out.complete()));
