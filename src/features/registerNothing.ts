/** Stands in a build for the course systems that the customer's site doesn't have. */
export function register() {}
