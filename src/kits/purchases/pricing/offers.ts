import type { StoreProduct } from '../data/products';

type Entry = StoreProduct | null | undefined;

/** Google's word for a phase without payment, whatever the member's language. */
const freePhase = 'Free';

/** Google lists several offers; the app sells the first one. */
export const getOfferDetails = (entry: Entry) => entry?.subscriptionOfferDetails?.[0];
export const getOfferToken = (entry: Entry) => getOfferDetails(entry)?.offerToken;

const phasesOf = (entry: Entry) => getOfferDetails(entry)?.pricingPhases.pricingPhaseList ?? [];

export const getFirstPricingPhases = (entry: Entry) => phasesOf(entry)[0]?.formattedPrice;
export const getPricingPhase = (entry: Entry) =>
  phasesOf(entry).find(({ formattedPrice }) => formattedPrice !== freePhase);
export const getSubscriptionBilingPeriod = (entry: Entry) => getPricingPhase(entry)?.billingPeriod;
export const getOfferBilingPeriod = (entry: Entry) =>
  phasesOf(entry).find(({ formattedPrice }) => formattedPrice === freePhase)?.billingPeriod;
