/** The query can name the card (`cardListcloakedNo`). Others know the screen by "cardsettings_200" in the address. */
export const cardSettings = 'postlogin/managecard/cardsettings_200';
