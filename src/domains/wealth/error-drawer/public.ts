/** For roads whose errors have more to offer than an `errorSheet`: a further error, or several ways on. */
export { errorDrawer } from './drawer';
