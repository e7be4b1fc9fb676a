// Phones make their styles when they draw.
export {};
