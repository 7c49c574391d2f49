/** Where the customer finds the statements of all his accounts and cards. The phone's key is "ESTATEMENTS". */
export const statementsPage = 'estatements';
