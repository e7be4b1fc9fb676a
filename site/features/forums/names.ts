export const forums = { ofHarbour: 700_003, ofChoir: 700_004, boats: 700_001, gardens: 700_002 } as const;
export const discussions = { replies50: 800_001, varnish: 800_002 } as const;
