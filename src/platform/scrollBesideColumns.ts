/** For what holds the columns of a wide browser window. */
export const scrollBesideColumns: object = {};
