export { awaitsPlastic, type CardEntry, nameOf } from './cards';
export { LostAndReplaceService } from './lost-and-replace-service';
export { choiceText } from './page-texts';
