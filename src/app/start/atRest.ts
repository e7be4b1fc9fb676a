import { Observable } from 'rxjs';

import { motion } from '@/platform/motion';
import { afterFirstPages } from '@/ui/lists/firstPages';

/** Ends, without a value, as soon as no transition runs: the first screen is one until it shows. */
export const atRest = new Observable<never>(out => motion.afterInteractions(() => out.complete()));

/** The same, and the lists on it have their first rows. */
export const afterFirstRows = new Observable<never>(out => afterFirstPages(() => out.complete()));
