/** Home, its search, and the assistant's page. */
export { AssistantScreen } from './assistant/AssistantScreen';
export { HomeScreen } from './home/HomeScreen';
export { SearchScreen } from './search/SearchScreen';
