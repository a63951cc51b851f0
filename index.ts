import '@/platform/start';
import '@/shell/start';
import 'expo-router/entry';
