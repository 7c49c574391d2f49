export { paysBillsByCard } from './bills-by-card';
export { PostLoginFooter } from './post-login-footer';
