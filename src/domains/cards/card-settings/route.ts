/**
 * The query can name the card (`cardListcloakedNo`), and the settings menu as the way back (`from=settings`). Others know the screen by "cardsettings_200" in the address.
 */
export const cardSettings = 'postlogin/managecard/cardsettings_200';
